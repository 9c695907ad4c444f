#pragma once
#include "EpisodeModel.h"
#include "cloud/content/IPresentPlace.h"
#include "persistence/settings/IUserSettingsGetter.h"

// The episode of the player's document: also before any list of episodes has been read.
class PresentPlace final : public IPresentPlace {
public:
    explicit PresentPlace(const IUserSettingsGetter<EpisodePersistableState>& state)
        : state_(state) {}
    std::vector<std::string> UsageContexts() const override {
        return {"Shared", state_.Get()->currentEpisodeId};
    }

private:
    const IUserSettingsGetter<EpisodePersistableState>& state_;
};
