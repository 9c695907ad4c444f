// Lays out the contents of an offer: coins as one number, everything else as items with amounts.
#pragma once
#include "economy/grants/GameItemId.h"
#include "engine/canvas/text.h"

#include <optional>

class GameItemRewardInstantiator;

struct OfferedGoods {
    explicit OfferedGoods(const std::vector<GameItemAmount>& rewards);

    std::optional<int> coins;  // if two entries are coins, only the first one is shown
    GameItemsPackage otherItems;
};

class RewardLayout : public Component {
public:
    void Members(MemberList& m) override;
    void DoLayout(const std::vector<GameItemAmount>& rewards) const;

private:
    // newGrid_ and newCoins_ may be null.
    Ref<GameItemRewardInstantiator> newGrid_;
    Ref<Text> newCoins_;
};

namespace RewardLayouts {
// Creates the layout below the parent. There are templates for coins, other goods, and both.
void Create(const std::vector<GameItemAmount>& rewards, Node& parent);
}  // namespace RewardLayouts
