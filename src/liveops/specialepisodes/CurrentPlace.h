#pragma once
#include "EpisodesChangeHistory.h"
#include "cloud/content/ICurrentPlace.h"
#include "persistence/settings/IUserSettingsGetter.h"
#include "story/episodes/model/EpisodeModel.h"

#include <algorithm>
#include <iterator>
#include <ranges>

// Returns the player's current episode and the one on the screen, even before the list of episodes
// has been read. In a special episode, also returns the latest two episodes in the history, because
// the player goes back to one of them. Until it's known whether the current episode is special,
// assumes that it is.
class CurrentPlace final : public ICurrentPlace {
public:
    CurrentPlace(const IUserSettingsGetter<EpisodePersistableState>& state,
                 const IUserSettingsGetter<EpisodesChangeHistoryPersistableState>& history)
        : state_(state), history_(history) {}
    std::vector<std::string> UsageContexts() const override {
        const auto state = state_.Get();
        const auto history = history_.Get();
        std::vector<std::string> contexts{"Shared", state->currentEpisodeId, state->shownEpisodeId};
        if (state->currentEpisodeId != history->normalEpisodeId)
            std::ranges::copy(
                history->episodeChangeHistory | std::views::reverse | std::views::take(2),
                std::back_inserter(contexts));
        return contexts;
    }

private:
    const IUserSettingsGetter<EpisodePersistableState>& state_;
    const IUserSettingsGetter<EpisodesChangeHistoryPersistableState>& history_;
};
