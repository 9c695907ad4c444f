// Pictures out of the atlases, by name: "button-primary", "icons/coin", "places/tailor-shop". They
// are the same in both back ends; without pixels only their sizes are read. Those of an open
// archive have its name in front: "Postcard-1b2c….assetbundle/harbour".
#pragma once
#include "foundation/values/colour.h"
#include "foundation/values/rect.h"

#include <expected>
#include <string>
#include <string_view>
#include <vector>

class DrawList;
struct Matrix;
struct PageOwner;
struct Vertex;

struct Picture {
    std::string name;
    Vector2 size;            // of the element it is made for, in units of the canvas
    Margins outset;          // what lies outside the element: its shadow
    Margins slice;           // borders that don't stretch, from the element's edge
    float repeat = 0;        // the sides repeat in whole steps of this length
    bool stretches = false;  // fills any size without growing its corners
    Vector2 pivot;           // the point that it turns about, from the middle of the element

    // Where its pixels lie. Only a painted place can have several pieces.
    struct Piece {
        PageOwner* owner;
        Rect part;    // of the page, from 0 to 1, counted from its upper left corner
        Rect covers;  // the same of the picture, with its outset
    };
    std::vector<Piece> pieces;
    float Page(std::size_t piece = 0) const;  // brings it in if it isn't there
};

// Reads the tables of all atlases in the folder. Pictures that are known keep their address.
std::expected<void, std::string> OpenPictures(const std::string& folder);

const Picture* FindPicture(std::string_view name);
// In place of a missing one comes a mark that nobody overlooks, and one line in the log.
const Picture& GetPicture(std::string_view name);

// Whoever may need any picture of an atlas says so in each frame: none of them then has to be read
// when it is first seen.
void KeepAtlas(std::string_view name);

// Fills the element's area; its shadow lies around it.
void DrawPicture(DrawList& list, const Picture& picture, const Rect& area, Colour tint = {});
// A part of it, with its shadow from 0 to 1 and counted from its upper left corner, fills the area:
// for sheets of tiles, fillings and cut-outs.
void DrawPicturePart(DrawList& list, const Picture& picture, const Rect& part, const Rect& area,
                     Colour tint = {});
// Adds its four corners to those of others, for DrawList::Quads. Its middle lies on the place. Only
// for pictures in one piece that don't stretch.
void AppendPicture(std::vector<Vertex>& corners, const Picture& picture, const Matrix& place,
                   Colour tint = {});
// A plain surface out of the same pages.
void DrawFill(DrawList& list, const Rect& area, Colour colour);

// In documents a picture is its name.
std::string ToText(const Picture* picture);
bool FromText(std::string_view name, const Picture*& picture, MemberList& list);
