#include "GameItemRegistries.h"

#include <algorithm>
#include <stdexcept>

// ---------------------------------------------------------------- consumers
void GameItemConsumerRegistry::Register(IGameItemConsumer& consumer) {
    if (!consumers_.emplace(consumer.DomainId(), &consumer).second)
        throw std::invalid_argument("The domain `" + consumer.DomainId() +
                                    "` is already registered");
}

IGameItemConsumer* GameItemConsumerRegistry::TryGetConsumer(std::string_view domainId) const {
    const auto found = consumers_.find(domainId);
    return found == consumers_.end() ? nullptr : found->second;
}

// ---------------------------------------------------------------- modifiers
void GameItemsModifiersRegistry::Register(const IGameItemModifier& modifier) {
    if (!std::ranges::count(modifiers_, &modifier)) modifiers_.push_back(&modifier);
}

GameItemAmount GameItemsModifiersRegistry::Modify(GameItemAmount item) const {
    for (const IGameItemModifier* const modifier : modifiers_)
        if (modifier->CanModify(item.id)) item = modifier->Modify(item);
    return item;
}

// ---------------------------------------------------------------- amounts
void GameItemAmountGetterRegistry::Register(const IGameItemAmountGetter& getter) {
    getters_[getter.Domain()] = &getter;
}

const IGameItemAmountGetter* GameItemAmountGetterRegistry::TryGetAmountGetter(
    std::string_view domain) const {
    const auto found = getters_.find(domain);
    return found == getters_.end() ? nullptr : found->second;
}

std::optional<int> GameItemAmountGetterRegistry::TryGetAmount(const GameItemId& gameItemId) const {
    const IGameItemAmountGetter* const getter = TryGetAmountGetter(gameItemId.domain);
    return getter ? getter->TryGetAmount(gameItemId) : std::nullopt;
}

// ---------------------------------------------------------------- names
std::vector<GameItemIdInfo> GameItemIdInfoExtractor::Extract(
    const IGameItemInfoProviderRegistry& registry) {
    std::vector<GameItemIdInfo> all;
    for (const IGameItemInfoProvider* const provider : registry.Providers())
        for (const GameItemInfo& info : provider->GetItemInfos())
            all.push_back({{provider->DomainId(), info.item}, info.name, info.ignoresAmount});
    return all;
}
