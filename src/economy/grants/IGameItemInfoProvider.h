// Names the items of a domain, for whoever offers them for choice.
#pragma once
#include "GameItemId.h"

struct GameItemInfo {
    std::string item;         // its key in the domain
    std::string name;         // for tools
    bool countsOnce = false;  // whatever the amount: a box is opened, an outfit owned
};

struct IGameItemInfoProvider {
    virtual ~IGameItemInfoProvider() = default;
    virtual std::string DomainId() const = 0;
    virtual std::vector<GameItemInfo> GetItemInfos() const = 0;
};

struct IGameItemInfoProviderRegistry {
    virtual ~IGameItemInfoProviderRegistry() = default;
    virtual void Register(const IGameItemInfoProvider& provider) = 0;
    virtual const std::vector<const IGameItemInfoProvider*>& Providers() const = 0;
};

struct GameItemIdInfo {
    GameItemId id;
    std::string name;
    bool countsOnce = false;
};

// All that can be granted, domain by domain.
struct GameItemIdInfoExtractor {
    static std::vector<GameItemIdInfo> Extract(const IGameItemInfoProviderRegistry& registry);
};
