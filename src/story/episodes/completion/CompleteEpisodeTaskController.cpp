#include "CompleteEpisodeTaskController.h"

#include "foundation/flows/flow.h"
#include "story/episodes/IEpisodeDownloads.h"
#include "story/episodes/IEpisodesFlowFactory.h"
#include "story/episodes/ISwitchEpisodeFlowFactory.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeProgressionModel.h"
#include "story/tasks/flow/ITaskFlowEvents.h"

CompleteEpisodeTaskController::CompleteEpisodeTaskController(
    IFlowStack& flowStack, IEpisodesFlowFactory& episodesFlowFactory,
    ISwitchEpisodeFlowFactory& switchEpisodeFlowFactory, ITaskFlowEvents& taskFlowEvents,
    const IEpisodeProgressionModel& progressionModel, IEpisodesDownloader& episodesDownloader)
    : flowStack_(flowStack),
      episodesFlowFactory_(episodesFlowFactory),
      switchEpisodeFlowFactory_(switchEpisodeFlowFactory),
      progressionModel_(progressionModel),
      episodesDownloader_(episodesDownloader),
      completeEpisodeClicked_(
          taskFlowEvents.CompleteEpisodeClicked.Connect([this] { GoToNextEpisode(); })) {}

// If the next episode isn't downloaded yet, opens its card, where players can download it.
void CompleteEpisodeTaskController::GoToNextEpisode() {
    const Episode* const next = progressionModel_.GetProgression()->TryGetNextPlayableEpisode();
    if (!next) return;
    flowStack_.Push(episodesDownloader_.IsEpisodeCached(next->id)
                        ? switchEpisodeFlowFactory_.CreateFlow(next->id)
                        : episodesFlowFactory_.CreateEpisodesFlow(next->id));
}
