// All outfits that players can own. They're only for sale if their looks in the people's templates
// have isPurchasable.
#pragma once
#include "foundation/records/members.h"

#include <optional>
#include <string>
#include <vector>

struct OutfitDatabaseItem {
    std::string id;  // also the id of the variation that it unlocks
    std::string displayName, characterName, textureId;
    std::optional<int> price;  // may be 0; a missing price is reported
    std::string category;      // "Torso"

    void Members(MemberList& m);
};

struct OutfitsDatabase {
    static constexpr const char* path = "Outfits/OutfitsDatabase";

    std::vector<OutfitDatabaseItem> outfits;
    std::string priceItemId = "Coin";

    void Members(MemberList& m);
    const OutfitDatabaseItem* GetOutfitById(const std::string& id) const;  // or null
};
