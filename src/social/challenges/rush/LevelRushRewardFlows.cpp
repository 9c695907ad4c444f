#include "LevelRushRewardFlows.h"

#include "ILevelRush.h"
#include "economy/visuals/GameItemAmountBag.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/run_flow.h"
#include "foundation/text/format.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "ui/languages/L.h"

GameItemsDistributionPackage LevelRushRewardFlows::PrizeOf(int tierIndex) const {
    return {rewards_.GetRewardsForTier(tierIndex), "level-rush",
            Format("{0} {1}", activator_.FeatureInstanceId(), tierIndex)};
}

LevelRushRewardFlows::Paid LevelRushRewardFlows::Claim(int tierIndex) const {
    if (!rewards_.HasRewardsForTier(tierIndex)) return {};
    return PayReward(visualRewardFactory_, distributor_, {PrizeOf(tierIndex)},
                     [&] { rewards_.ClaimRewardsForTier(tierIndex); });
}

LevelRushRewardFlows::Paid LevelRushRewardFlows::ClaimAll() const {
    std::vector<GameItemsDistributionPackage> due;
    for (int tier = 0; tier < rewards_.TierCount(); ++tier)
        if (rewards_.HasRewardsForTier(tier)) due.push_back(PrizeOf(tier));
    if (due.empty()) return {};
    return PayReward(visualRewardFactory_, distributor_, due, [&] { rewards_.ClaimAll(); });
}

// ---------------------------------------------------------------- what is seen of it
Routine LevelRushRewardFlows::FloatAway(Paid paid, Ref<Node> anchor) const {
    constexpr float untilBoxIsOpen = 0.4f;
    co_yield FiberHelper::Wait(untilBoxIsOpen);
    co_yield RunFlow(rewardFlowFactory_.CreateFloatAwayFlow(paid, anchor));
}

Routine LevelRushRewardFlows::Unpack(Paid paid) const {
    return RunFlow(rewardFlowFactory_.CreateAutoOpenClaimFlow(std::move(paid)));
}

Routine LevelRushRewardFlows::RunUnclaimed() const {
    const Paid paid = ClaimAll();
    if (!paid) return {};
    paid->viewSetup = {.title = L::Get("Quenby's mail run"),
                       .subtitle = L::Get("Here are your unclaimed rewards!"),
                       .blurBackground = true};
    return Unpack(paid);
}
