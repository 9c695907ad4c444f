// Lists the items of a domain, so that tools can offer a choice of them.
#pragma once
#include "GameItemId.h"

struct GameItemInfo {
    std::string item;  // its key in the domain
    std::string name;  // for tools
    // The amount doesn't matter, as with outfits, which players either own or don't.
    bool ignoresAmount = false;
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
    bool ignoresAmount = false;
};

// Lists everything that can be granted, domain by domain.
struct GameItemIdInfoExtractor {
    static std::vector<GameItemIdInfo> Extract(const IGameItemInfoProviderRegistry& registry);
};
