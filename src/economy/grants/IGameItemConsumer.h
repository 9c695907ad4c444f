// Takes what is granted in one domain: "Inventory", "LivesManager".
#pragma once
#include "GameItemId.h"

#include <expected>

struct IGameItemConsumer {
    virtual ~IGameItemConsumer() = default;
    virtual std::string DomainId() const = 0;
    // Or says in one sentence why it wouldn't be taken.
    virtual std::expected<void, std::string> CanConsumeGameItem(
        const GameItemAmount& itemAmount) const = 0;
    // What can't be taken isn't, and the answer is the same.
    virtual std::expected<void, std::string> TryConsumeGameItem(
        const GameItemAmount& itemAmount, const std::string& descriptionOfOrigin) = 0;
};

struct IGameItemConsumerRegistry {
    virtual ~IGameItemConsumerRegistry() = default;
    // Refuses a domain that has one already.
    virtual void Register(IGameItemConsumer& consumer) = 0;
    virtual IGameItemConsumer* TryGetConsumer(std::string_view domainId) const = 0;
};
