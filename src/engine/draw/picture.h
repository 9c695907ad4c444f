// Pictures from the atlases, by name: "button-primary", "icons/coin", "places/tailor-shop". The
// names of pictures in an open archive start with that of the archive:
// "Postcard-1b2c….assetbundle/harbour". The back end without pixels only loads the atlases' tables,
// which contain the sizes.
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
    Vector2 size;            // of the element that it's made for, in units of the canvas
    Margins outset;          // outside the element: its shadow
    Margins slice;           // borders that don't stretch, from the element's edge
    float repeatLength = 0;  // if it isn't 0, the sides repeat in whole steps of about this length
    bool stretches = false;  // the corners keep their size when it is stretched
    Vector2 pivot;           // point that it turns about, relative to the element's middle

    // Where its pixels are. A picture that is larger than a page has several pieces.
    struct Piece {
        PageOwner* owner;
        Rect part;           // of the page, from 0 to 1, counted from its upper left corner
        Rect coveredArea;    // what it shows of the picture with its outset, from 0 to 1
        float Page() const;  // loads the page if necessary
    };
    std::vector<Piece> pieces;
    std::vector<Piece> large;  // one piece with more pixels, or empty
    float Page(std::size_t piece = 0) const;
};

// Reads the tables of all atlases in the folder. Picture objects that exist keep their addresses.
std::expected<void, std::string> OpenPictures(const std::string& folder);

const Picture* FindPicture(std::string_view name);
// If there is no such picture, returns a placeholder that is hard to overlook, and logs this once.
const Picture& GetPicture(std::string_view name);

// Keeps an atlas loaded, so that nothing has to be read when one of its pictures is first seen.
// Call this every frame for as long as any of them may be needed.
void KeepAtlas(std::string_view name);

// Draws a picture so that it fills the element's area. Its shadow is outside the area.
void DrawPicture(DrawList& list, const Picture& picture, const Rect& area, Colour tint = {});
// Fills the area with a part of the picture, for sheets of tiles, fillings and cut-outs. The part
// goes from 0 to 1, from the upper left corner of the picture with its shadow.
void DrawPicturePart(DrawList& list, const Picture& picture, const Rect& part, const Rect& area,
                     Colour tint = {});
// Adds the picture's four corners to a list for DrawList::Quads. Its middle is at the origin of
// "place". Only for pictures in one piece that don't stretch.
void AppendPicture(std::vector<Vertex>& corners, const Picture& picture, const Matrix& place,
                   Colour tint = {});
// Fills the area with one colour, using the same pages as pictures.
void DrawFill(DrawList& list, const Rect& area, Colour colour);

// Documents refer to a picture by its name.
std::string ToText(const Picture* picture);
bool FromText(std::string_view name, const Picture*& picture, MemberList& list);
