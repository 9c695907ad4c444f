// Makes what an item looks like, for one domain.
#pragma once
#include "engine/node/node.h"

struct GameItemId;

struct IGameItemVisualsFactory {
    virtual ~IGameItemVisualsFactory() = default;
    // A node that stands nowhere yet; it fills the element that it is added to. Null for an item
    // that isn't its own.
    virtual std::unique_ptr<Node> TryCreateVisuals(const GameItemId& gameItemId) = 0;
};

struct IGameItemVisualsFactoryRegistry {
    virtual ~IGameItemVisualsFactoryRegistry() = default;
    virtual void Register(
        IGameItemVisualsFactory& factory) = 0;  // the first that knows an item wins
};
