// Something that the player can put on people and things.
#pragma once
#include "foundation/records/members.h"

NAMED_ENUM(Rarity, Basic, Special, Superb, Deluxe, Exquisite)

struct CustomizationItem {
    Rarity rarity = Rarity::Basic;

    void Members(MemberList& m) { m("rarity", rarity); }
};
