#include "LevelRushRewardFlows.h"

#include "ILevelRush.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/run_flow.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "ui/toolkit/languages/L.h"

// Each item once, in the order in which they came first.
static GameItemsPackage SumUp(const GameItemsPackage& package) {
    GameItemsPackage sums;
    for (const GameItemAmount& item : package.items) {
        const auto found = std::ranges::find(sums.items, item.id, &GameItemAmount::id);
        if (found == sums.items.end())
            sums.items.push_back(item);
        else
            found->amount += item.amount;
    }
    return sums;
}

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
    return Pay(SumUp(rewards_.GetUnclaimed()), [&] { rewards_.ClaimAll(); });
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
