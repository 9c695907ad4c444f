// Runs a sprint from start to end: other players may drop out after each win, and the first loss
// ends it.
#pragma once
#include "BattleRoyaleCooldown.h"
#include "BattleRoyaleState.h"
#include "liveops/features/IFeatureActivation.h"

class BattleRoyalePlayerElimination;
struct IGameItemsDistributor;

class BattleRoyaleSprints : public IBattleRoyaleSprintAggregate,
                            public IBattleRoyaleSprintResetter,
                            public IBattleRoyaleTime {
public:
    BattleRoyaleSprints(BattleRoyalePersistedState& state, IBattleRoyaleActivator& activator,
                        BattleRoyalePlayerElimination& elimination, IBattleRoyaleEvents& events,
                        const IFeatureActivation& activation, ITimeTracker& timeTracker);

    void StartSprint() override;
    void UpdateSprint(const ProgressionData& progressionData) override;
    void TerminateSprint() override;
    void ResetSprint() override;

    int GetSecondsLeft() const override;
    bool HasActiveCooldownTimer() const override { return cooldown_.IsActive(); }
    int GetCooldownTimeInSeconds() const override { return cooldown_.GetSecondsLeft(); }
    void ResetCooldown() override { cooldown_.Stop(); }

private:
    bool IsInProgress() const;
    void CountWonLevel(const ProgressionData& progressionData);

    BattleRoyalePersistedState& state_;
    BattleRoyalePlayerElimination& elimination_;
    IBattleRoyaleEvents& events_;
    const IFeatureActivation& activation_;
    BattleRoyaleCooldown cooldown_;
    const Connection activated_, deactivated_, pauseEnded_;
};

// The prize. The players who are left at the end share its first item.
class BattleRoyaleRewards : public IBattleRoyaleRewards {
public:
    BattleRoyaleRewards(BattleRoyalePersistedState& state, IGameItemsDistributor& distributor,
                        IBattleRoyaleEvents& events, IFeatureEvents& features);

    GameItemsPackage GetRewards() const override { return state_.GetMetaData().Rewards; }
    GameItemsPackage GetFinalReward() const override;
    bool HasClaimedRewards() const override { return state_.Data().RewardClaimed; }
    void UpdateRewardsClaimed() override {
        state_.Set([](auto& run) { run.RewardClaimed = true; });
    }
    void GiveRewards() override;

private:
    GameItemsDistributionPackage GetSprintPrize() const;
    std::vector<GameItemsDistributionPackage> GetDuePrizes() const;

    BattleRoyalePersistedState& state_;
    IGameItemsDistributor& distributor_;
    IBattleRoyaleEvents& events_;
    const Connection featureDropped_;
};
