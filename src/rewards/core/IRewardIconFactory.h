// Creates the icon of a reward: the item, with its amount or its time.
#pragma once
#include "engine/node/node.h"
#include "foundation/records/members.h"

#include <optional>
#include <vector>

struct GameItemAmount;

// Where the icon will be seen.
NAMED_ENUM(RewardIconContext, Default, Collect, Tooltip, EndlessOffer, Package, ShopPack)

// Features register a factory for items that need more than a picture.
struct IRewardIconFactory {
    virtual ~IRewardIconFactory() = default;
    // Returns a node without a parent, or null if this factory has no icon for the item. If
    // RewardIconFactory returns null, leave the item out.
    virtual std::unique_ptr<Node> TryCreateIcon(RewardIconContext context,
                                                const GameItemAmount& gameItemAmount) = 0;
    virtual std::optional<std::string> TryGetItemName(const GameItemAmount&) const {
        return std::nullopt;
    }
};

struct IRewardIconFactoryRegistry {
    virtual ~IRewardIconFactoryRegistry() = default;
    virtual void Register(IRewardIconFactory& factory) = 0;  // the first that has a result wins
    virtual const std::vector<IRewardIconFactory*>& Factories() const = 0;
};
