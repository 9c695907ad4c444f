// Something that the player can own and put on people and things: a colour, a fabric, an earring.
// Its kinds are records of their own.
#pragma once
#include "economy/grants/GameItemId.h"
#include "foundation/records/marks.h"

NAMED_ENUM(Rarity, Basic, Special, Superb, Deluxe, Exquisite)

struct CustomizationItem {
    virtual ~CustomizationItem() = default;
    virtual const std::string& Domain() const = 0;  // of all items of its kind, such as "Fabrics"
    GameItemId ID() const { return {Domain(), id}; }

    std::string id;  // also that of the variation which it is, and of its icon
    std::string name;
    GameItemAmount price;  // every item is sold at the same one
    Rarity rarity = Rarity::Basic;
    std::vector<std::string> tags;

    void Members(MemberList& m) {
        m("id", id);
        m("name", name, Mark::SourceText);
        m("price", price);
        m("rarity", rarity);
        m("tags", tags);
    }
};
