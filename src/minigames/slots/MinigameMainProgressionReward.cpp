#include "MinigameMainProgressionReward.h"

#include "economy/grants/IGameItemsDistributor.h"
#include "economy/items/InventoryItem.h"
#include "foundation/flows/run_flow.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"

SharedRewardPackage RewardResolver::GetReward(const IMinigame&, int) const {
    constexpr int coins = 20, stars = 300;  // also in docs/minigames.md
    const auto reward = std::make_shared<PresentsRewardPackage>();
    reward->style = PresentStyle::Blue;
    reward->gameItemsPackage.items = {{{"Inventory", InventoryItem::Coin}, coins},
                                      {{"Inventory", InventoryItem::StoryCurrency}, stars}};
    return reward;
}

MinigameMainProgressionRewardFlow::MinigameMainProgressionRewardFlow(
    const MinigameRewardServices& services, SharedRewardPackage reward, std::string commonName)
    : services_(services), shown_(services_.visualRewardFactory.CreateVisualReward(reward)) {
    services_.gameItemsDistributor.Distribute(
        {reward->gameItemsPackage, "MinigamesMainProgression", std::move(commonName)});
}

Routine MinigameMainProgressionRewardFlow::Run() {
    co_yield RunFlow(services_.rewardFlowFactory.CreateAutoOpenClaimFlow(shown_));
}
