#include "SeasonPassEnding.h"

#include "ISeasonPassRewards.h"
#include "SeasonPassFeature.h"
#include "foundation/collections/contains.h"
#include "foundation/flows/run_flow.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "ui/languages/L.h"

// If a pass hasn't paid out anything, the next season gets it, with the stages that were bought
// with it. Locks the paid row of this season again, so that both don't pay.
static void TakeBackUnusedPasses(const SeasonPassFeatureActivation& season) {
    const auto state = season.GetActiveSeasonPassInstanceCustomData();
    if (!state) return;
    for (const SeasonPassPayment& pass : season.GetSeasonPassTypeCustomData().Passes) {
        if (pass.Season != season.FeatureID() || pass.IsUsedUp ||
            Contains(state->LockedTiers, pass.Item.amount))
            continue;
        state->LockedTiers.push_back(pass.Item.amount);
        state->AccumulatedPoints -= pass.Points;
        state->SeasonPassPurchased = false;
    }
}

SeasonPassUnclaimedRewardFlow::SeasonPassUnclaimedRewardFlow(
    const SeasonPassEndingServices& services)
    : services_(services),
      dropped_(services_.features.OnFeatureDropped.Connect(
          [this](const FeatureData& season, const UnpaidPrizesGetter& getRest) {
              if (season.Type != SeasonPassFeatureHandler::FEATURE_TYPE_ID) return;
              const FeaturePrizes rest = getRest([this] {
                  TakeBackUnusedPasses(services_.activation);
                  return services_.unclaimedRewards.GetPrizes();
              });
              if (!rest.empty()) latePrizes_ = Pay(rest);
          })) {}

PaidReward SeasonPassUnclaimedRewardFlow::Pay(
    const std::vector<GameItemsDistributionPackage>& prizes) const {
    PaidReward reward = PayReward(services_.visualRewardFactory, services_.distributor, prizes,
                                  [this] { services_.unclaimedRewards.ClearUnclaimedRewards(); });
    reward->viewSetup = {.title = L::Get("Season Pass Rewards"),
                         .subtitle = L::Get("Here are your unclaimed rewards!"),
                         .blurBackground = true};
    return reward;
}

PaidReward SeasonPassUnclaimedRewardFlow::End() {
    services_.unclaimedRewards.UpdateUnclaimedRewards();
    PaidReward reward;
    if (!services_.unclaimedRewards.GetUnclaimedRewards().empty())
        reward = Pay(services_.unclaimedRewards.GetPrizes());
    services_.activation.DeactivateFeature();
    return reward;
}

std::vector<GameItemAmount> SeasonPassUnclaimedRewardFlow::GrantRewardsAndEnd() {
    const auto reward = End();
    return reward ? reward->rewardPackage->gameItemsPackage.items : std::vector<GameItemAmount>();
}

Routine SeasonPassUnclaimedRewardFlow::ShowLatePrizes() {
    const PaidReward rest = std::exchange(latePrizes_, nullptr);
    return rest ? RunFlow(services_.rewardFlowFactory.CreateAutoOpenClaimFlow(rest)) : Routine();
}

Routine SeasonPassUnclaimedRewardFlow::Run() {
    const auto reward = End();
    return reward ? RunFlow(services_.rewardFlowFactory.CreateAutoOpenClaimFlow(reward))
                  : Routine();
}
