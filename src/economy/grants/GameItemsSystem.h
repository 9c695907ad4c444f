// Grants, and all that takes part in them.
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
