// The older way to receive grants: supported items go here, and not to the consumer of their
// domain. Several classes may support the same item. For new code, use IGameItemConsumer.
#pragma once
#include "GameItemId.h"

struct ISupportedGameItems {
    virtual ~ISupportedGameItems() = default;
    virtual bool IsItemSupported(const GameItemAmount& item) const = 0;
    // Gets all supported items of the grant, even those that only others support.
    virtual void GiveItems(const std::vector<GameItemAmount>& items,
                           const std::string& descriptionOfOrigin) = 0;
};

struct ISupportedGameItemsRegistry {
    virtual ~ISupportedGameItemsRegistry() = default;
    virtual void RegisterSupportedGameItems(ISupportedGameItems& supportedGameItems) = 0;
};
