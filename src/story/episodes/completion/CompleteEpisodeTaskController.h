// The last button of an episode leads into the next one.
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
