#pragma once
#include "EpisodesChangeHistory.h"
#include "cloud/content/IPresentPlace.h"
#include "persistence/settings/IUserSettingsGetter.h"
#include "story/episodes/model/EpisodeModel.h"

#include <algorithm>
#include <iterator>
#include <ranges>

// The player's current episode, even before the list of episodes has been read, and the one on the
// screen. Players in a special episode go back to the one before it, so that's added, too. As long
// as the game doesn't know whether the current episode is special, it assumes so.
class PresentPlace final : public IPresentPlace {
public:
    PresentPlace(const IUserSettingsGetter<EpisodePersistableState>& state,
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
