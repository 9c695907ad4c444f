// Points to the data for a card in the stash, without copying it.
#pragma once
#include "liveops/collections/ICollectableItem.h"
#include "story/customization/CustomizationItem.h"

struct StashCollectionItemData {
    GameItemId gameItemId;
    std::string category;  // chooses a picture on the card

    void Members(MemberList& m) {
        m("gameItemId", gameItemId);
        m("category", category);
    }
};

struct PresentableCollectableItem {
    const ICollectableItem* collectableItem = nullptr;
    const StashCollectionItemData* stashCollectionItemData = nullptr;  // or null
    const CustomizationItem* customizationItem = nullptr;              // or null
};
