// Registries of the classes that take, change, count and name the items of each domain. Modules
// register theirs while they are being built.
#pragma once
#include "IGameItemAmountGetter.h"
#include "IGameItemConsumer.h"
#include "IGameItemInfoProvider.h"
#include "IGameItemModifier.h"

#include <map>

class GameItemConsumerRegistry : public IGameItemConsumerRegistry {
public:
    void Register(IGameItemConsumer& consumer) override;
    IGameItemConsumer* TryGetConsumer(std::string_view domainId) const override;

private:
    std::map<std::string, IGameItemConsumer*, std::less<>> consumers_;
};

class GameItemsModifiersRegistry : public IGameItemModifiersRegistry {
public:
    void Register(const IGameItemModifier& modifier) override;
    GameItemAmount Modify(GameItemAmount item) const;  // applies all modifiers that can change it

private:
    std::vector<const IGameItemModifier*> modifiers_;
};

// Is itself an amount getter, for all domains that have one.
class GameItemAmountGetterRegistry : public IGameItemAmountGetterRegistry,
                                     public IGameItemAmountGetter {
public:
    void Register(const IGameItemAmountGetter& getter) override;
    const IGameItemAmountGetter* TryGetAmountGetter(std::string_view domain) const override;

    std::string Domain() const override { return {}; }
    std::optional<int> TryGetAmount(const GameItemId& gameItemId) const override;

private:
    std::map<std::string, const IGameItemAmountGetter*, std::less<>> getters_;
};

class GameItemInfoProviderRegistry : public IGameItemInfoProviderRegistry {
public:
    void Register(const IGameItemInfoProvider& provider) override {
        providers_.push_back(&provider);
    }
    const std::vector<const IGameItemInfoProvider*>& Providers() const override {
        return providers_;
    }

private:
    std::vector<const IGameItemInfoProvider*> providers_;
};
