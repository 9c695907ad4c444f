// What is remembered of the player's collections. What is in them he owns elsewhere.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <vector>

struct CollectableItemsCollectionPersistableState {
    std::string Id;
    bool Collected = false;  // its reward has been given

    void Members(MemberList& m);
    void MergeFromOther(const CollectableItemsCollectionPersistableState& other) {
        Collected |= other.Collected;
    }
};

struct CollectableItemsPersistableState {
    int ConvertedItemPoints = 0;  // not yet a card
    int NewItemPoints = 0;        // cards not yet spent
    std::vector<CollectableItemsCollectionPersistableState> Collections;
    std::vector<std::string> ItemsForCards = {};  // what the spent ones have brought

    void Members(MemberList& m);
    // Whoever isn't there yet is added. Good until another one is.
    CollectableItemsCollectionPersistableState& GetCollection(std::string_view id);
    // Points and cards that the other side has gained or spent since both last met count here too.
    // If both have spent a card on the same thing, one of them comes back.
    void MergeFromOther(const CollectableItemsPersistableState& newest,
                        const CollectableItemsPersistableState* last);
};
