// Returns how many of an item the player has. Modules register a getter for their own items;
// GameItemAmountGetterRegistry answers for all of them.
#pragma once
#include <optional>
#include <string>

struct GameItemId;

struct IGameItemAmountGetter {
    virtual ~IGameItemAmountGetter() = default;
    virtual std::string Domain() const = 0;  // empty: answers for all registered domains
    virtual std::optional<int> TryGetAmount(const GameItemId& gameItemId) const = 0;
};

struct IGameItemAmountGetterRegistry {
    virtual ~IGameItemAmountGetterRegistry() = default;
    // If two getters share a domain, the later one wins.
    virtual void Register(const IGameItemAmountGetter& getter) = 0;
    virtual const IGameItemAmountGetter* TryGetAmountGetter(std::string_view domain) const = 0;
};
