// Creates the visuals of one domain's items.
#pragma once
#include "engine/node/node.h"

struct GameItemId;

struct IGameItemVisualsFactory {
    virtual ~IGameItemVisualsFactory() = default;
    // Returns a node without a parent, which will fill the element that you add it to. Null if the
    // item belongs to another domain, or has no visuals.
    virtual std::unique_ptr<Node> TryCreateVisuals(const GameItemId& gameItemId) = 0;
};

struct IGameItemVisualsFactoryRegistry {
    virtual ~IGameItemVisualsFactoryRegistry() = default;
    // If several factories return visuals for an item, the first one wins.
    virtual void Register(IGameItemVisualsFactory& factory) = 0;
};
