// What an atlas holds: its pictures by name, and how its pages lie in the file beside the table.
#pragma once
#include "foundation/records/members.h"
#include "foundation/values/rect.h"

#include <string>
#include <vector>

struct AtlasArea : Rect {
    void Members(MemberList& m);
};

// A picture larger than a page lies there in several pieces.
struct AtlasPiece {
    int page = 0;      // of this atlas
    AtlasArea part;    // of the page, from 0 to 1, counted from its upper left corner
    AtlasArea covers;  // the same of the picture

    void Members(MemberList& m);
};

struct AtlasPicture {
    std::string name;
    float width = 0, height = 0;  // with its shadow, in units of the canvas
    Margins outset, slice;
    float repeat = 0;
    bool stretches = false;
    Vector2 pivot;  // of a layer
    std::vector<AtlasPiece> pieces;

    void Members(MemberList& m);
};

// The page and its smaller copies follow each other, in strips of rows that are packed by
// themselves.
struct AtlasPage {
    static constexpr int rowsOfStrip = 64;
    int width = 0, height = 0;  // as much of it as is used
    std::vector<int> strips;    // packed bytes

    void Members(MemberList& m);
};

struct AtlasTable {
    std::vector<AtlasPicture> pictures;
    std::vector<AtlasPage> pages;

    void Members(MemberList& m);
};
