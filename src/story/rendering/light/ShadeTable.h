// Written by the build, see tools/shades.
#pragma once
#include "foundation/records/members.h"
#include "foundation/values/rect.h"

#include <map>
#include <memory>
#include <vector>

struct ShadeTable {
    // A picture on the sheet, in pixels from the sheet's upper left corner. Around it is a border
    // of one pixel that changes nothing.
    struct Piece {
        int surface = 0;
        int x = 0, y = 0, width = 0, height = 0;
        float left = 0, top = 0, across = 0, down = 0;  // its place on the surface, from 0 to 1
        bool isLight = false;

        void Members(MemberList& m) {
            m("s", surface);
            m("x", x);
            m("y", y);
            m("w", width);
            m("h", height);
            m("left", left);
            m("top", top);
            m("across", across);
            m("down", down);
            m("light", isLight);
        }
    };

    struct Surface {
        std::string node;  // path from the place's topmost node
        Piece own;         // covers the whole surface

        void Members(MemberList& m) {
            m("node", node);
            m("own", own);
        }
    };

    std::vector<Surface> surfaces;
    std::map<std::string, std::vector<Piece>> looks;  // by thing and look: "seatseat-sofa"

    void Members(MemberList& m) {
        m("surfaces", surfaces);
        m("looks", looks);
    }
};

// A table with its picture. Templates refer to both by one name.
struct ShadeSheet {
    std::string name;
    ShadeTable table;
    std::string picture;  // PNG
};
using SharedShadeSheet = std::shared_ptr<const ShadeSheet>;
std::string ToText(const SharedShadeSheet& sheet);
bool FromText(std::string_view name, SharedShadeSheet& sheet, MemberList& list);
