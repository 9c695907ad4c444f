// The prizes for each rank, and for taking part.
#pragma once
#include "ITournamentRequestFactory.h"
#include "economy/items/ItemAmount.h"
#include "foundation/events/event.h"

struct IInventoryService;
struct IUserSettings;

namespace tournaments {
struct ITournamentFeatureInstanceCustomDataGetter;

using Items = std::vector<ItemAmount>;

struct TournamentRankReward {
    int MinimumRank = 0, MaximumRank = 0;  // inclusive
    Items Rewards;

    void Members(MemberList& m) {
        m("MinimumRank", MinimumRank);
        m("MaximumRank", MaximumRank);
        m("Rewards", Rewards);
    }
};
using RankRewardTable = std::vector<TournamentRankReward>;

struct ITournamentRankReward {
    static constexpr int noIndex = 2147483647;

    virtual ~ITournamentRankReward() = default;
    virtual Items GetRankRewards(int rank) const = 0;
    virtual int GetRankRewardIndex(int rank) const = 0;
    virtual int GetMaximumRankToGetReward() const = 0;  // 0 if there are only default rewards
};

class TournamentRewards : public ITournamentRankReward {
public:
    TournamentRewards(RankRewardTable rankRewards, Items defaultRewards);

    // Takes the table and the default rewards from the run, or from the configuration if the run's
    // are empty. Both types need RankRewards and DefaultRewards. metaData may be null.
    template <class Config, class MetaData>
    static TournamentRewards CreateFromConfigWithRankRewards(const Config& config,
                                                             const MetaData* metaData) {
        return {
            metaData && !metaData->RankRewards.empty() ? metaData->RankRewards : config.RankRewards,
            metaData && !metaData->DefaultRewards.empty() ? metaData->DefaultRewards
                                                          : config.DefaultRewards};
    }
    // The same with a table for each tier of a league. Both types need Tiers and DefaultRewards.
    template <class Config, class MetaData>
    static TournamentRewards CreateFromConfigWithTier(int tier, const Config& config,
                                                      const MetaData* metaData) {
        return {metaData && !metaData->Tiers.empty() ? ClampTier(metaData->Tiers, tier).RankRewards
                                                     : ClampTier(config.Tiers, tier).RankRewards,
                metaData && !metaData->DefaultRewards.empty() ? metaData->DefaultRewards
                                                              : config.DefaultRewards};
    }
    // Returns the nearest tier if there's none with this index.
    template <class Tier> static const Tier& ClampTier(const std::vector<Tier>& tiers, int tier) {
        return tiers.at(std::size_t(std::clamp(tier, 0, std::max(int(tiers.size()) - 1, 0))));
    }

    Items GetRankRewards(int rank) const override;
    int GetRankRewardIndex(int rank) const override;
    int GetMaximumRankToGetReward() const override;

private:
    RankRewardTable rankRewards_;  // the best ranks first
    Items defaultRewards_;
};

// ---------------------------------------------------------------- rewards for taking part
struct ITournamentParticipationRewardsGetter {
    virtual ~ITournamentParticipationRewardsGetter() = default;
    virtual Items Get() const = 0;
};

struct ITournamentParticipationRewardsClaimer {
    virtual ~ITournamentParticipationRewardsClaimer() = default;
    Event<> ParticipationRewardClaimed;
    // Pays on each call, so check HasClaimedParticipationRewards first.
    virtual void ClaimParticipationRewards(std::string_view analyticsTag) = 0;
    virtual bool HasClaimedParticipationRewards() const = 0;
};

class TournamentParticipationRewardsClaimer : public ITournamentParticipationRewardsClaimer {
public:
    TournamentParticipationRewardsClaimer(IInventoryService& inventory, IUserSettings& userSettings,
                                          const ITournamentFeatureInstanceCustomDataGetter& run,
                                          const ITournamentParticipationRewardsGetter& rewards)
        : inventory_(inventory), userSettings_(userSettings), run_(run), rewards_(rewards) {}
    void ClaimParticipationRewards(std::string_view analyticsTag) override;
    bool HasClaimedParticipationRewards() const override;

private:
    IInventoryService& inventory_;
    IUserSettings& userSettings_;
    const ITournamentFeatureInstanceCustomDataGetter& run_;
    const ITournamentParticipationRewardsGetter& rewards_;
};

// ---------------------------------------------------------------- paying once
struct ITournamentProgression {
    virtual ~ITournamentProgression() = default;
    virtual void ClaimTournamentReward() = 0;
    virtual bool HasClaimedTournamentReward() const = 0;
};

struct IRewardClaimer {
    virtual ~IRewardClaimer() = default;
    virtual void ClaimReward(ITournamentProgression& progression) const = 0;
};

struct RewardClaimerDefault : IRewardClaimer {
    void ClaimReward(ITournamentProgression& progression) const override {
        if (!progression.HasClaimedTournamentReward()) progression.ClaimTournamentReward();
    }
};

struct RewardClaimerCheats : IRewardClaimer {
    bool ForceAllowRewards = false;  // leaves the reward unclaimed, so it can be claimed again
    void ClaimReward(ITournamentProgression& progression) const override {
        if (!ForceAllowRewards) RewardClaimerDefault().ClaimReward(progression);
    }
};

// Rewards are only valid if the service has confirmed the end of the run.
struct IRewardValidator {
    virtual ~IRewardValidator() = default;
    virtual bool IsValidResponseResult(PresentResponseResult presentResult) const = 0;
};

struct RewardValidator : IRewardValidator {
    bool IsValidResponseResult(PresentResponseResult presentResult) const override {
        return presentResult == PresentResponseResult::Presented ||
               presentResult == PresentResponseResult::PreviouslyPresented;
    }
};

// ---------------------------------------------------------------- data for showing rewards
// Features can derive their own data from this. Shared code only passes it on.
struct ITournamentCommonRewardData {
    virtual ~ITournamentCommonRewardData() = default;
};
using RewardData = std::shared_ptr<const ITournamentCommonRewardData>;

struct IRewardDataFactory {
    virtual ~IRewardDataFactory() = default;
    virtual RewardData CreateRankRewardData(std::string_view featureType, int rank, Items rewards,
                                            std::string_view analyticsTag) const = 0;
    virtual RewardData CreateOtherRewardData(std::string_view featureType, Items rewards,
                                             std::string_view analyticsTag) const = 0;
    virtual RewardData CreateGoalRewardData(std::string_view featureType, Items rewards,
                                            std::string_view analyticsTag, int goalIndex,
                                            int goalCount) const = 0;
};

struct IRewardDataRepository {
    virtual ~IRewardDataRepository() = default;
    virtual const std::vector<RewardData>& Get() const = 0;
};
struct IRewardDataRegistry {
    virtual ~IRewardDataRegistry() = default;
    virtual void Register(RewardData data) = 0;  // ignored if it's already there
};

// The rewards that a flow has paid, in order.
class RewardDataRepository : public IRewardDataRepository, public IRewardDataRegistry {
public:
    const std::vector<RewardData>& Get() const override { return rewards_; }
    void Register(RewardData data) override;

private:
    std::vector<RewardData> rewards_;
};

struct TournamentRewardFlowWithFlowIdData {
    std::string FlowId;
    std::shared_ptr<RewardDataRepository> Repository;
};

template <class Parameters> struct ITournamentRewardFlow {
    virtual ~ITournamentRewardFlow() = default;
    virtual Routine Run(Parameters parameters) = 0;
};

struct ITournamentRewardFlows {
    virtual ~ITournamentRewardFlows() = default;
    virtual ITournamentRewardFlow<std::shared_ptr<RewardDataRepository>>&
    GetRewardFlowDefault() = 0;
    virtual ITournamentRewardFlow<TournamentRewardFlowWithFlowIdData>&
    GetRewardFlowWithFlowId() = 0;
};

// Reward services that tournaments can share.
struct TournamentCommonSystemComposer {
    explicit TournamentCommonSystemComposer(const IRewardDataFactory& factory)
        : rewardDataFactory(factory) {}
    const IRewardDataFactory& rewardDataFactory;
    const RewardValidator rewardValidator;
    const RewardClaimerDefault rewardClaimer;
};
}  // namespace tournaments
