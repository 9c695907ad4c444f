#include "RewardLayouts.h"

#include "engine/assets/asset_loader.h"
#include "ui/toolkit/languages/L.h"
#include "ui/views/widgets/GameItemRewardInstantiator.h"

#include <algorithm>

static bool IsCoinItem(const GameItemAmount& reward) {
    return reward.id == GameItemId{"Inventory", "Coin"};
}

void RewardLayout::Members(MemberList& m) {
    m("newGrid", newGrid_, "All but the coins");
    m("newCoins", newCoins_);
}

void RewardLayout::DoLayout(const std::vector<GameItemAmount>& rewards) const {
    const auto coins = std::ranges::find_if(rewards, IsCoinItem);
    if (newCoins_ && coins != rewards.end()) newCoins_->Set(L::FormatNumber(coins->amount));
    if (!newGrid_) return;
    GameItemsPackage others{.items = rewards};
    std::erase_if(others.items, IsCoinItem);
    newGrid_->InstantiateRewards(others);
}

void RewardLayouts::Create(const std::vector<GameItemAmount>& rewards, Node& parent) {
    const int coins = int(std::ranges::count_if(rewards, IsCoinItem)),
              others = int(rewards.size()) - coins;
    const char* const path = !others  ? "SpecialOffers/RewardLayoutCoinsOnly"
                             : !coins ? "SpecialOffers/RewardLayoutBoostersOnly"
                                      : "SpecialOffers/RewardLayoutBoostersAndCoins";
    Assets::Create<RewardLayout>(path, parent).DoLayout(rewards);
}
