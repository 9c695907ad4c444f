/*
 * Splits the goods into a number of coins and a list of other items, picks the template that fits
 * and fills it. Create and DoLayout both do the split through OfferedGoods, so the choice of
 * template and its contents follow the same rule.
 */
#include "RewardLayouts.h"

#include "engine/assets/asset_loader.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/GameItemRewardInstantiator.h"

#include <algorithm>

static bool IsCoinItem(const GameItemAmount& reward) {
    return reward.id == GameItemId{"Inventory", "Coin"};
}

OfferedGoods::OfferedGoods(const std::vector<GameItemAmount>& rewards)
    : otherItems{.items = rewards} {
    const auto found = std::ranges::find_if(rewards, IsCoinItem);
    if (found != rewards.end()) coins = found->amount;
    // Removes every coin entry, not just the one found: 100 coins, 2 hammers and 50 coins become
    // coins = 100 and one other item.
    std::erase_if(otherItems.items, IsCoinItem);
}

void RewardLayout::Members(MemberList& m) {
    m("newGrid", newGrid_, "Everything except coins");
    m("newCoins", newCoins_);
}

void RewardLayout::DoLayout(const std::vector<GameItemAmount>& rewards) const {
    const OfferedGoods goods(rewards);
    if (newCoins_ && goods.coins) newCoins_->Set(L::FormatNumber(*goods.coins));
    if (newGrid_) newGrid_->InstantiateRewards(goods.otherItems);
}

void RewardLayouts::Create(const std::vector<GameItemAmount>& rewards, Node& parent) {
    const OfferedGoods goods(rewards);
    const char* const path = goods.otherItems.items.empty() ? "SpecialOffers/RewardLayoutCoinsOnly"
                             : !goods.coins ? "SpecialOffers/RewardLayoutBoostersOnly"
                                            : "SpecialOffers/RewardLayoutBoostersAndCoins";
    Assets::Create<RewardLayout>(path, parent).DoLayout(rewards);
}
