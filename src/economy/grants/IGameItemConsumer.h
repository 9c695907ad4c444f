// Takes what is granted in one domain: "Inventory", "LivesManager".
#pragma once
#include "GameItemId.h"

#include <expected>

struct IGameItemConsumer {
    virtual ~IGameItemConsumer() = default;
    virtual std::string DomainId() const = 0;
    // Or says in one sentence why it isn't taken.
    virtual std::expected<void, std::string> TryConsumeGameItem(
        const GameItemAmount& itemAmount, const std::string& descriptionOfOrigin) = 0;
};

struct IGameItemConsumerRegistry {
    virtual ~IGameItemConsumerRegistry() = default;
    // Refuses a domain that has one already.
    virtual void Register(IGameItemConsumer& consumer) = 0;
    virtual IGameItemConsumer* TryGetConsumer(std::string_view domainId) const = 0;
};
