// All clothes that are sold.
#pragma once
#include "foundation/records/members.h"

#include <optional>
#include <string>
#include <vector>

struct OutfitDatabaseItem {
    std::string id;  // also that of the look which a person gets
    std::string displayName, characterName, textureId;
    std::optional<int> price;  // 0 is one; who forgets it hears of that
    std::string category;      // "Torso"

    void Members(MemberList& m);
};

struct OutfitsDatabase {
    static constexpr const char* path = "Outfits/OutfitsDatabase";

    std::vector<OutfitDatabaseItem> outfits;
    std::string priceItemId = "Coin";

    void Members(MemberList& m);
    const OutfitDatabaseItem* GetOutfitById(const std::string& id) const;  // or none
};
