#pragma once
#include "ISeasonPassFeature.h"
#include "ISeasonPassRewards.h"

struct IGameItemsDistributor;
struct ISeasonPassStageResolver;

// Decides whether a reward is locked by its stage or its row. All reward models share the same
// object.
class SeasonPassRewardLockQuerier {
public:
    SeasonPassRewardLockQuerier(const ISeasonPassStageResolver& stages,
                                const ISeasonPassActiveFeatureRetriever& season)
        : stages_(stages), season_(season) {}
    void UpdateState();  // reads the player's stage and the locked rows
    bool IsRewardLocked(const SeasonPassRewardIdentifier& rewardIdentifier);

private:
    const ISeasonPassStageResolver& stages_;
    const ISeasonPassActiveFeatureRetriever& season_;
    int currentStage_ = -1;
    std::shared_ptr<const SeasonPassInstanceCustomData> state_;
};

struct SeasonPassRewardServices {
    const ISeasonPassSetupRetriever& setups;
    SeasonPassRewardLockQuerier& locks;
    const ISeasonPassActiveFeatureRetriever& season;
};

// Each refresh reads the stages again, because another season may be on, or the service may have
// changed them.
class SeasonPassRewardModel : public ISeasonPassRewardModel {
public:
    explicit SeasonPassRewardModel(const SeasonPassRewardServices& services) : services_(services) {
        RefreshState();
    }
    const States& SeasonPassRewardStates() const override { return states_; }
    void RefreshState() override;
    const SeasonPassRewardState* GetRewardState(
        const SeasonPassRewardIdentifier& rewardIdentifier) const override;
    std::vector<SeasonPassRewardState> GetClaimableRewards() const override;

private:
    const SeasonPassRewardServices& services_;
    States states_;
};

class SeasonPassRewardModelFactory : public ISeasonPassRewardModelFactory {
public:
    explicit SeasonPassRewardModelFactory(const SeasonPassRewardServices& services)
        : services_(services) {}
    std::shared_ptr<ISeasonPassRewardModel> Create() const override {
        return std::make_shared<SeasonPassRewardModel>(services_);
    }

private:
    const SeasonPassRewardServices services_;
};

class SeasonPassRewardClaimer : public ISeasonPassRewardsClaimer {
public:
    SeasonPassRewardClaimer(const ISeasonPassActiveFeatureRetriever& season,
                            IGameItemsDistributor& distributor)
        : season_(season), distributor_(distributor) {}
    bool HasClaimedReward(const SeasonPassRewardIdentifier& rewardIdentifier) const override;
    void ClaimReward(const SeasonPassRewardState& rewardState) override;

private:
    const ISeasonPassActiveFeatureRetriever& season_;
    IGameItemsDistributor& distributor_;
};

class SeasonPassLockedTierStorage : public ISeasonPassLockedTierStorage {
public:
    explicit SeasonPassLockedTierStorage(const ISeasonPassActiveFeatureRetriever& season)
        : season_(season) {}
    std::vector<int> LockedTiers() const override;
    bool IsTierLocked(int tier) const override;
    void UnlockTier(int tier) override;

private:
    const ISeasonPassActiveFeatureRetriever& season_;
};

class SeasonPassExtraRewards : public ISeasonPassExtraRewards,
                               public ISeasonPassExtraRewardsRegistry {
public:
    std::vector<GameItemAmount> GetExtraRewards() const override;
    void RegisterExtraRewards(const ISeasonPassExtraRewards& extraRewards) override {
        sources_.push_back(&extraRewards);
    }

private:
    std::vector<const ISeasonPassExtraRewards*> sources_;
};

class SeasonPassUnclaimedRewards : public ISeasonPassUnclaimedRewards {
public:
    SeasonPassUnclaimedRewards(const ISeasonPassActiveFeatureRetriever& season,
                               const ISeasonPassRewardModelFactory& models,
                               const ISeasonPassExtraRewards& extraRewards)
        : season_(season), models_(models), extraRewards_(extraRewards) {}
    void UpdateUnclaimedRewards() override;
    void ClearUnclaimedRewards() override;
    std::vector<GameItemAmount> GetUnclaimedRewards() const override;
    std::vector<GameItemsDistributionPackage> GetPrizes() const override;

private:
    const ISeasonPassActiveFeatureRetriever& season_;
    const ISeasonPassRewardModelFactory& models_;
    const ISeasonPassExtraRewards& extraRewards_;
};
