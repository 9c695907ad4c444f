#pragma once
#include "EpisodeModel.h"
#include "cloud/content/IPresentPlace.h"
#include "persistence/settings/IUserSettingsGetter.h"

// The episode of the player's document, also before any list of episodes has been read, and the one
// that is shown.
class PresentPlace final : public IPresentPlace {
public:
    explicit PresentPlace(const IUserSettingsGetter<EpisodePersistableState>& state)
        : state_(state) {}
    std::vector<std::string> UsageContexts() const override {
        const auto state = state_.Get();
        return {"Shared", state->currentEpisodeId, state->shownEpisodeId};
    }

private:
    const IUserSettingsGetter<EpisodePersistableState>& state_;
};
