// The game's colours and measures, read from content/look.json before the first template.
#pragma once
#include "foundation/records/json.h"
#include "foundation/values/colour.h"

#include <map>
#include <string>

struct Look {
    std::map<std::string, Colour> palette;  // known by these names in all documents once it is read
    std::map<std::string, Colour> effects;  // tints by what they belong to
    Json sizes, board;                      // in units of the canvas

    void Members(MemberList& m);
    void OnMembersRead();
};
