#include "SpecialEpisodesSwitcher.h"

#include "foundation/flows/flow.h"
#include "story/episodes/ILastNonSpecialEpisodeInHistoryFinder.h"
#include "story/episodes/ISwitchEpisodeFlowFactory.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/episodes/model/IEpisodeProgressionModel.h"

#include <stdexcept>

// If the special episode has ended but its button is still there, only the way back works.
void SpecialEpisodesSwitcher::ToggleSpecialEpisode() {
    if (specialEpisodes_.IsCurrentEpisodeSpecial()) return PushFlowForLastNormalEpisode();
    const std::string episodeId = specialEpisodes_.SpecialEpisodeId();
    if (!episodeId.empty()) PushFlowFor(episodeId);
}

void SpecialEpisodesSwitcher::PushFlowForLastNormalEpisode() {
    const auto last = services_.lastNormalEpisode.TryFindEpisodeId();
    PushFlowFor(last ? *last : FindFirstPlayableEpisode());
}

std::string SpecialEpisodesSwitcher::FindFirstPlayableEpisode() const {
    for (const Episode* const episode :
         services_.episodeProgression.GetNormalEpisodesInPlayableOrder())
        if (episode->enabled) return episode->id;
    throw std::runtime_error("Non first playable episode found.");
}

// The flow runs by itself. The fiber only shows whether it's still running.
void SpecialEpisodesSwitcher::PushFlowFor(const std::string& episodeId) {
    const Episode* const target = services_.episodeModel.GetEpisodeFromId(episodeId);
    isSpecialEpisodeInvolved_ =
        (target && target->special) || specialEpisodes_.IsCurrentEpisodeSpecial();
    fiber_.Start(
        services_.flowStack.PushAndWait(services_.switchEpisodeFlowFactory.CreateFlow(episodeId)));
}
