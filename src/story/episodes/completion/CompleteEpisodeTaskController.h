// Takes the player to the next episode when the last card of the current one is pressed.
#pragma once
#include "foundation/events/event.h"

struct IEpisodeProgressionModel;
struct IEpisodesDownloader;
struct IEpisodesFlowFactory;
struct IFlowStack;
struct ISwitchEpisodeFlowFactory;
struct ITaskFlowEvents;

class CompleteEpisodeTaskController {
public:
    CompleteEpisodeTaskController(IFlowStack& flowStack, IEpisodesFlowFactory& episodesFlowFactory,
                                  ISwitchEpisodeFlowFactory& switchEpisodeFlowFactory,
                                  ITaskFlowEvents& taskFlowEvents,
                                  const IEpisodeProgressionModel& progressionModel,
                                  IEpisodesDownloader& episodesDownloader);

private:
    void GoToNextEpisode();

    IFlowStack& flowStack_;
    IEpisodesFlowFactory& episodesFlowFactory_;
    ISwitchEpisodeFlowFactory& switchEpisodeFlowFactory_;
    const IEpisodeProgressionModel& progressionModel_;
    IEpisodesDownloader& episodesDownloader_;
    const Connection completeEpisodeClicked_;
};
