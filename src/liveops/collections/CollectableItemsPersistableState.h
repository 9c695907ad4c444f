// The stored state of the player's collections. Which items the player owns is stored elsewhere.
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
    int ConvertedItemPoints = 0;  // points that haven't become cards yet
    int NewItemPoints = 0;        // cards to spend
    std::vector<CollectableItemsCollectionPersistableState> Collections;
    std::vector<std::string> ItemsForCards = {};  // the items that cards were spent on

    void Members(MemberList& m);
    // Adds the collection if it isn't there yet. The reference is valid until another collection is
    // added.
    CollectableItemsCollectionPersistableState& GetCollection(std::string_view id);
    // Applies what the other device has gained and spent since the last synchronisation. If both
    // have spent a card on the same item, one of the cards is given back. Without an earlier
    // synchronisation, the higher amounts win.
    void MergeFromOther(const CollectableItemsPersistableState& newest,
                        const CollectableItemsPersistableState* last);
};
