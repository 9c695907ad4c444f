// Lays out what is in an offer: coins as one number, everything else as things with their amounts.
#pragma once
#include "economy/grants/GameItemId.h"
#include "engine/canvas/text.h"

#include <optional>

class GameItemRewardInstantiator;

struct OfferedGoods {
    explicit OfferedGoods(const std::vector<GameItemAmount>& rewards);

    std::optional<int> coins;  // of two entries with coins the first one is shown
    GameItemsPackage others;
};

class RewardLayout : public Component {
public:
    void Members(MemberList& m) override;
    void DoLayout(const std::vector<GameItemAmount>& rewards) const;

private:
    Ref<GameItemRewardInstantiator> newGrid_;  // either may be missing
    Ref<Text> newCoins_;
};

namespace RewardLayouts {
// Below the parent. There are templates for both kinds of goods, and for either of them.
void Create(const std::vector<GameItemAmount>& rewards, Node& parent);
}  // namespace RewardLayouts
