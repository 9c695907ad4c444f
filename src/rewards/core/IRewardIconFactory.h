// Makes the icon of a reward: the item, how much of it, and for how long.
#pragma once
#include "engine/node/node.h"
#include "foundation/records/members.h"

#include <optional>
#include <vector>

struct GameItemAmount;

// Where the icon will be seen.
NAMED_ENUM(RewardIconContext, Default, Collect, Tooltip, EndlessOffer, Package, ShopPack)

// Features register their own for items that need more than a picture.
struct IRewardIconFactory {
    virtual ~IRewardIconFactory() = default;
    // A node that stands nowhere yet. Null when there is no icon: leave the item out.
    virtual std::unique_ptr<Node> TryCreateIcon(RewardIconContext context,
                                                const GameItemAmount& gameItemAmount) = 0;
    virtual std::optional<std::string> TryGetItemName(const GameItemAmount&) const {
        return std::nullopt;
    }
};

struct IRewardIconFactoryRegistry {
    virtual ~IRewardIconFactoryRegistry() = default;
    virtual void Register(IRewardIconFactory& factory) = 0;  // the first with an answer wins
    virtual const std::vector<IRewardIconFactory*>& Factories() const = 0;
};
