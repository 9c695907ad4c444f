#include "SeasonPassEnding.h"

#include "ISeasonPassRewards.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "foundation/flows/run_flow.h"
#include "liveops/features/IFeatureActivation.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "ui/toolkit/languages/L.h"

std::shared_ptr<VisualReward> SeasonPassUnclaimedRewardFlow::DisplayOf(
    const GameItemsPackage& package) const {
    const auto present = std::make_shared<PresentsRewardPackage>();
    present->gameItemsPackage = package;
    const auto reward = s_.visualRewardFactory.CreateVisualReward(present);
    reward->viewSetup = {.title = L::Get("Season Pass Rewards"),
                         .subtitle = L::Get("Here are your unclaimed rewards!"),
                         .blurBackground = true};
    return reward;
}

// The display knows what is held before; it must come first.
std::shared_ptr<VisualReward> SeasonPassUnclaimedRewardFlow::End() {
    s_.unclaimedRewards.UpdateUnclaimedRewards();
    GameItemsPackage package;
    package.items = s_.unclaimedRewards.GetUnclaimedRewards();
    std::shared_ptr<VisualReward> reward;
    if (!package.items.empty()) {
        reward = DisplayOf(package);
        s_.distributor.Distribute({std::move(package), "SeasonPassUnclaimedRewards"});
        s_.unclaimedRewards.ClearUnclaimedRewards();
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
