// The distributor of grants, with all the registries it needs.
#pragma once
#include "GameItemRegistries.h"
#include "GameItemsDistributor.h"

struct GameItemsSystem {
    explicit GameItemsSystem(IAnalytics& analytics)
        : distributor(analytics, modifiers, consumers) {}

    GameItemConsumerRegistry consumers;
    GameItemsModifiersRegistry modifiers;
    GameItemAmountGetterRegistry amounts;
    GameItemInfoProviderRegistry infoProviders;
    GameItemsDistributor distributor;
};
