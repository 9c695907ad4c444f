// The game's colours, read from content/look.json before the first template.
#pragma once
#include "foundation/values/colour.h"

#include <map>
#include <string>

struct Look {
    // By the names that templates and data can use. InputField needs "ink" and "lagoon"; without
    // them, players would see its marks for these colours in the text that they type.
    std::map<std::string, Colour> palette;

    void Members(MemberList& m);
    void OnMembersRead();
};
