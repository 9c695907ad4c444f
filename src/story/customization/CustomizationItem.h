// Something that the player can own and put on people and things: a colour, a fabric, an earring.
// Each kind of item is a record that derives from this one.
#pragma once
#include "economy/grants/GameItemId.h"
#include "foundation/records/marks.h"

NAMED_ENUM(Rarity, Basic, Special, Superb, Deluxe, Exquisite)

struct CustomizationItem {
    virtual ~CustomizationItem() = default;
    virtual const std::string& Domain() const = 0;  // the same for a whole kind: "Fabrics"
    GameItemId ID() const { return {Domain(), id}; }

    // Also the id of its variation and its icon. Items of different kinds mustn't share an id
    // either, because the save counts the player's copies by this id alone.
    std::string id;
    std::string name;
    GameItemAmount price;  // not used: all items have the same price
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
