// How much the player has of an item, whoever owns it.
#pragma once
#include <optional>
#include <string>

struct GameItemId;

struct IGameItemAmountGetter {
    virtual ~IGameItemAmountGetter() = default;
    virtual std::string Domain() const = 0;  // empty: it answers for all that are registered
    virtual std::optional<int> TryGetAmount(const GameItemId& gameItemId) const = 0;
};

struct IGameItemAmountGetterRegistry {
    virtual ~IGameItemAmountGetterRegistry() = default;
    // Of two for a domain the later one counts.
    virtual void Register(const IGameItemAmountGetter& getter) = 0;
    virtual const IGameItemAmountGetter* TryGetAmountGetter(std::string_view domain) const = 0;
};
