#include "LevelRushRewardFlows.h"

#include "ILevelRush.h"
#include "LevelRushData.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "economy/visuals/GameItemAmountBag.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/run_flow.h"
#include "foundation/text/format.h"
#include "liveops/features/IFeatureEvents.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "ui/languages/L.h"

LevelRushRewardFlows::LevelRushRewardFlows(const ILevelRushActivator& activator,
                                           ILevelRushRewards& rewards,
                                           IVisualRewardFactory& visualRewardFactory,
                                           IGameItemsDistributor& distributor,
                                           IRewardFlowFactory& rewardFlowFactory,
                                           IFeatureEvents& features)
    : activator_(activator),
      rewards_(rewards),
      visualRewardFactory_(visualRewardFactory),
      distributor_(distributor),
      rewardFlowFactory_(rewardFlowFactory),
      featureDropped_(features.OnFeatureDropped.Connect(
          [this](const FeatureData& run, const UnpaidPrizesGetter& getRest) {
              if (run.Type != LevelRushFeatureHandler::type) return;
              for (const auto& prize : getRest([this] { return GetDuePrizes(); }))
                  distributor_.Distribute(prize);
          })) {}

GameItemsDistributionPackage LevelRushRewardFlows::PrizeOf(int tierIndex) const {
    return {rewards_.GetRewardsForTier(tierIndex), "level-rush",
            Format("{0} {1}", activator_.FeatureInstanceId(), tierIndex)};
}

LevelRushRewardFlows::Paid LevelRushRewardFlows::Claim(int tierIndex) const {
    if (!rewards_.HasRewardsForTier(tierIndex)) return {};
    return PayReward(visualRewardFactory_, distributor_, {PrizeOf(tierIndex)},
                     [&] { rewards_.ClaimRewardsForTier(tierIndex); });
}

std::vector<GameItemsDistributionPackage> LevelRushRewardFlows::GetDuePrizes() const {
    std::vector<GameItemsDistributionPackage> due;
    for (int tier = 0; tier < rewards_.TierCount(); ++tier)
        if (rewards_.HasRewardsForTier(tier)) due.push_back(PrizeOf(tier));
    return due;
}

LevelRushRewardFlows::Paid LevelRushRewardFlows::ClaimAll() const {
    const auto due = GetDuePrizes();
    if (due.empty()) return {};
    return PayReward(visualRewardFactory_, distributor_, due, [&] { rewards_.ClaimAll(); });
}

// ---------------------------------------------------------------- showing the presents
Routine LevelRushRewardFlows::RunFloatAwayFlow(Paid paid, Ref<Node> anchor) const {
    constexpr float untilBoxIsOpen = 0.4f;
    co_yield FiberHelper::Wait(untilBoxIsOpen);
    co_yield RunFlow(rewardFlowFactory_.CreateFloatAwayFlow(paid, anchor));
}

Routine LevelRushRewardFlows::RunClaimFlow(Paid paid) const {
    return RunFlow(rewardFlowFactory_.CreateAutoOpenClaimFlow(std::move(paid)));
}

Routine LevelRushRewardFlows::ClaimAndShowAll() const {
    const Paid paid = ClaimAll();
    if (!paid) return {};
    paid->viewSetup = {.title = L::Get("Quenby's mail run"),
                       .subtitle = L::Get("Here are your unclaimed rewards!"),
                       .blurBackground = true};
    return RunClaimFlow(paid);
}
