// The game's colours, read from content/look.json before the first template.
#pragma once
#include "foundation/values/colour.h"

#include <map>
#include <string>

struct Look {
    std::map<std::string, Colour> palette;  // by the names that templates and data can use

    void Members(MemberList& m);
    void OnMembersRead();
};
