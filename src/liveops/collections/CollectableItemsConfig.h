// The "CollectableItems" section of the configuration.
#pragma once
#include "economy/grants/GameItemId.h"

struct CollectableItemsCollectionConfig {
    std::string Identifier;
    GameItemsPackage Rewards;
    int UnlockLevel = 0;  // number of levels won: 10 opens the collection before level 11

    void Members(MemberList& m);
};

struct CollectableItemsConfig {
    std::vector<CollectableItemsCollectionConfig> CollectionConfig;
    int ConvertedItemPointsNeededForNewCardPoint = 0;

    void Members(MemberList& m);
};
