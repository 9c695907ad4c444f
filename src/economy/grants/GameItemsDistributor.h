// Carries out grants. Modifiers change the items. Then all ISupportedGameItems get the items that
// any of them supports, and each other item goes to the consumer of its domain.
#pragma once
#include "IGameItemsDistributor.h"
#include "IGivableItems.h"
#include "ISupportedGameItems.h"

class GameItemsModifiersRegistry;
struct IAnalytics;
struct IGameItemConsumerRegistry;

class GameItemsDistributor : public IGameItemsDistributor,
                             public ISupportedGameItemsRegistry,
                             public IGivableItems {
public:
    GameItemsDistributor(IAnalytics& analytics, const GameItemsModifiersRegistry& modifiers,
                         const IGameItemConsumerRegistry& consumers)
        : analytics_(analytics), modifiers_(modifiers), consumers_(consumers) {}

    void Distribute(const GameItemsDistributionPackage& distributionPackage) override;
    std::string FindProblem(const std::vector<GameItemAmount>& items) const override;
    void RegisterSupportedGameItems(ISupportedGameItems& supportedGameItems) override {
        supported_.push_back(&supportedGameItems);
    }

private:
    void Give(const GameItemsDistributionPackage& distributionPackage);
    bool IsSupported(const GameItemAmount& item) const;
    void PassToConsumers(const GameItemsPackage& package, const std::string& descriptionOfOrigin);

    IAnalytics& analytics_;
    const GameItemsModifiersRegistry& modifiers_;
    const IGameItemConsumerRegistry& consumers_;
    std::vector<ISupportedGameItems*> supported_;
};
