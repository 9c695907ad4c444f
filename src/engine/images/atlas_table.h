// What an atlas holds: its pictures by name, and where its pages are in the file next to the table.
#pragma once
#include "foundation/records/members.h"
#include "foundation/values/rect.h"

#include <string>
#include <vector>

struct AtlasArea : Rect {
    void Members(MemberList& m);
};

// A picture that is larger than a page has several pieces.
struct AtlasPiece {
    int page = 0;      // of this atlas
    AtlasArea part;    // of the page, from 0 to 1, counted from its upper left corner
    AtlasArea covers;  // the part of the picture that the piece shows, from 0 to 1

    void Members(MemberList& m);
};

struct AtlasPicture {
    std::string name;
    float width = 0, height = 0;  // with its shadow, in units of the canvas
    Margins outset, slice;
    float repeat = 0;
    bool stretches = false;
    Vector2 pivot;  // only for the layers of figures
    std::vector<AtlasPiece> pieces;
    std::vector<AtlasPiece> large;  // one piece with more pixels, or empty

    void Members(MemberList& m);
};

// A page is followed by its mipmaps. Each is stored in strips of rows, which are compressed
// separately. Archives contain pages, too. So if you change their format, raise the number in
// archive.cpp; otherwise pictures from older archives can't be read.
struct AtlasPage {
    static constexpr int rowsOfStrip = 64;
    int width = 0, height = 0;  // only the part in use
    std::vector<int> strips;    // packed size of each, in bytes

    void Members(MemberList& m);
};

struct AtlasTable {
    std::vector<AtlasPicture> pictures;
    std::vector<AtlasPage> pages;

    void Members(MemberList& m);
};
