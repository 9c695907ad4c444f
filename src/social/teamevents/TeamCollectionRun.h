// The current run of the team event: its settings, and the player's state in it.
#pragma once
#include "TeamCollectionState.h"
#include "liveops/features/IFeatureManager.h"

class TeamCollectionRun {
public:
    TeamCollectionRun(IFeatureManager& features, const IAccount& account)
        : handler(account), features_(features) {}

    bool HasActiveFeature() const { return features_.HasActiveFeature(handler); }
    std::string GetFeatureId() const {
        const ActivatedFeature active = features_.GetActivatedFeature(handler);
        return active ? active->Id() : "";
    }
    int GetSecondsLeft() const {
        return features_.GetStabilizedTimeLeftToFeatureDurationEnd(handler);
    }
    bool IsOn() const { return HasActiveFeature() && GetSecondsLeft() > 0; }
    bool IsNextRunAvailable() const {
        const auto present = features_.GetFeature(handler);
        return present && present->Id != GetFeatureId();
    }

    // Both return null if there is no run. Call them each time you need them, and call Save after a
    // change.
    std::shared_ptr<const TeamCollectionMetaData> GetSetupData() const {
        return features_.GetFeatureInstanceMetaData(handler);
    }
    std::shared_ptr<TeamCollectionState> GetInstanceData() const {
        return features_.GetFeatureInstanceCustomData(handler);
    }
    void Save() { features_.Save(); }

    bool HasJoined() const {
        const auto state = GetInstanceData();
        return state && !state->TeamJoined.empty();
    }

    TeamCollectionFeatureHandler handler;

private:
    IFeatureManager& features_;
};
