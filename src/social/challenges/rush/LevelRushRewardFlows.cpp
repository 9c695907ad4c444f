#include "LevelRushRewardFlows.h"

#include "ILevelRush.h"
#include "economy/visuals/GameItemAmountBag.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/run_flow.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "ui/toolkit/languages/L.h"

LevelRushRewardFlows::Paid LevelRushRewardFlows::Pay(GameItemsPackage package,
                                                     const std::function<void()>& mark) const {
    return PayReward(visualRewardFactory_, distributor_, std::move(package), "level-rush", mark);
}

LevelRushRewardFlows::Paid LevelRushRewardFlows::Claim(int tierIndex) const {
    if (!rewards_.HasRewardsForTier(tierIndex)) return {};
    return Pay(rewards_.GetRewardsForTier(tierIndex),
               [&] { rewards_.ClaimRewardsForTier(tierIndex); });
}

LevelRushRewardFlows::Paid LevelRushRewardFlows::ClaimAll() const {
    if (!rewards_.HasUnclaimed()) return {};
    GameItemAmountBag all;
    all.AddRange(rewards_.GetUnclaimed().items);
    return Pay({.items = all.Items()}, [&] { rewards_.ClaimAll(); });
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
