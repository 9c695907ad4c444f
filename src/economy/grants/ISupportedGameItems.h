// The older way to take grants: whoever supports an item gets it, before the owner of its domain is
// asked. Several may support the same one. Use IGameItemConsumer for what is new.
#pragma once
#include "GameItemId.h"

struct ISupportedGameItems {
    virtual ~ISupportedGameItems() = default;
    virtual bool IsItemSupported(const GameItemAmount& item) const = 0;
    // All items of the grant that somebody supports, also those of others.
    virtual void GiveItems(const std::vector<GameItemAmount>& items,
                           const std::string& descriptionOfOrigin) = 0;
};

struct ISupportedGameItemsRegistry {
    virtual ~ISupportedGameItemsRegistry() = default;
    virtual void RegisterSupportedGameItems(ISupportedGameItems& supportedGameItems) = 0;
};
