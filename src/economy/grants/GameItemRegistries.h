// Who takes, changes, counts and names the items of each domain. Modules register while they are
// built.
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
    GameItemAmount Modify(GameItemAmount item) const;  // by all that can

private:
    std::vector<const IGameItemModifier*> modifiers_;
};

// Answers itself for all domains that have a getter.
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
