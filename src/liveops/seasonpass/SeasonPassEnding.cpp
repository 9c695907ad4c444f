#include "SeasonPassEnding.h"

#include "ISeasonPassRewards.h"
#include "foundation/flows/run_flow.h"
#include "liveops/features/IFeatureActivation.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "ui/languages/L.h"

PaidReward SeasonPassUnclaimedRewardFlow::End() {
    s_.unclaimedRewards.UpdateUnclaimedRewards();
    PaidReward reward;
    if (!s_.unclaimedRewards.GetUnclaimedRewards().empty()) {
        reward = PayReward(s_.visualRewardFactory, s_.distributor, s_.unclaimedRewards.GetPrizes(),
                           [this] { s_.unclaimedRewards.ClearUnclaimedRewards(); });
        reward->viewSetup = {.title = L::Get("Season Pass Rewards"),
                             .subtitle = L::Get("Here are your unclaimed rewards!"),
                             .blurBackground = true};
    }
    s_.activation.DeactivateFeature();
    return reward;
}

std::vector<GameItemAmount> SeasonPassUnclaimedRewardFlow::PayAndEnd() {
    const auto reward = End();
    return reward ? reward->rewardPackage->gameItemsPackage.items : std::vector<GameItemAmount>();
}

Routine SeasonPassUnclaimedRewardFlow::Run() {
    const auto reward = End();
    return reward ? RunFlow(s_.rewardFlowFactory.CreateAutoOpenClaimFlow(reward)) : Routine();
}
