// Receives the items of one domain when they are granted: "Inventory", "LivesManager".
#pragma once
#include "GameItemId.h"

#include <expected>

struct IGameItemConsumer {
    virtual ~IGameItemConsumer() = default;
    virtual std::string DomainId() const = 0;
    // The error says in one sentence why the item wouldn't be taken.
    virtual std::expected<void, std::string> CanConsumeGameItem(
        const GameItemAmount& itemAmount) const = 0;
    // Takes the item, or does nothing and returns the same error as above.
    virtual std::expected<void, std::string> TryConsumeGameItem(
        const GameItemAmount& itemAmount, const std::string& descriptionOfOrigin) = 0;
};

struct IGameItemConsumerRegistry {
    virtual ~IGameItemConsumerRegistry() = default;
    // Throws std::invalid_argument if the domain already has a consumer.
    virtual void Register(IGameItemConsumer& consumer) = 0;
    virtual IGameItemConsumer* TryGetConsumer(std::string_view domainId) const = 0;
};
