// What a card of the stash shows. It copies nothing of what it leads to.
#pragma once
#include "liveops/collections/ICollectableItem.h"
#include "story/customization/CustomizationItem.h"

struct StashCollectionItemData {
    GameItemId gameItemId;
    std::string category;  // the card shows a picture for it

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
