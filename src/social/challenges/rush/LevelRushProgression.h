// The player's progress on the mail run. Winning levels moves it on. When the last attempt in a
// street is lost, the player goes back to its beginning.
#pragma once
#include "ILevelRush.h"
#include "LevelRushData.h"
#include "liveops/features/IFeatureManager.h"

template <class T> struct IConfigGetter;

// The stored state of the current run. It's looked up on every call, because a merge may replace or
// end the run at any moment.
class LevelRushPersistedState : public ILevelRushTiers {
public:
    LevelRushPersistedState(IFeatureManager& features, const LevelRushFeatureHandler& handler)
        : features_(features), handler_(handler) {}

    LevelRushInstanceCustomData Data() const;  // default values if no run is active
    std::vector<LevelRushTier> Tiers() const override;
    int TierCount() const { return int(Tiers().size()); }

    template <class Change> void Set(Change change) {
        const auto data = features_.GetFeatureInstanceCustomData(handler_);
        if (!data) return;
        change(*data);
        features_.Save();
    }

private:
    IFeatureManager& features_;
    const LevelRushFeatureHandler& handler_;
};

class LevelRushProgression : public ILevelRushProgression, public ILevelRushProgressionEvents {
public:
    LevelRushProgression(const IConfigGetter<LevelRushConfig>& config,
                         ILevelRushClientLevelResult& levels, LevelRushPersistedState& state,
                         ILevelRushActivator& activator);

    int AttemptsRemaining() const override { return state_.Data().AttemptsRemaining; }
    int AttemptsAllowed() const override;
    int CurrentTierIndex() const override;
    int SuccessThisTier() const override;
    int SuccessesRequiredThisTier() const override;
    int CurrentStage() const override;

    void RefillAttempts();

private:
    bool IsComplete() const;
    void OnLevelSucceeded();
    void OnLevelFailed();

    const IConfigGetter<LevelRushConfig>& config_;
    LevelRushPersistedState& state_;
    const ILevelRushActivator& activator_;
    const Connection activated_, succeeded_, failed_;
};

class LevelRushRewards : public ILevelRushRewards {
public:
    explicit LevelRushRewards(LevelRushPersistedState& state) : state_(state) {}

    int TierCount() const override { return state_.TierCount(); }
    bool HasRewardsForTier(int tierIndex) const override;
    GameItemsPackage GetRewardsForTier(int tierIndex) const override;
    void ClaimRewardsForTier(int tierIndex) override;

private:
    LevelRushPersistedState& state_;
};
