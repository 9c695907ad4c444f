// Pictures on a canvas.
#pragma once
#include "engine/draw/material.h"
#include "foundation/records/members.h"
#include "graphic.h"

#include <memory>

struct Picture;
class Texture;

NAMED_ENUM(ImageFill, Whole, Across, Upwards, Circle)

// Shows a picture from the atlas, stretched according to the picture's own settings. Without a
// picture, it's a rectangle in one colour.
class Image : public Graphic {
public:
    void Members(MemberList& m) override;

    const Picture* picture = nullptr;
    ImageFill fill = ImageFill::Whole;
    float amount = 1;  // part shown (0 to 1), from the left, the bottom, or clockwise from the top
    bool tiled = false;      // repeats at its own size
    bool keepShape = false;  // keeps its proportions and fits into the area
    bool covers = false;     // keeps its proportions and covers the whole area

protected:
    void DrawContent(DrawList& list) override;

private:
    void DrawPart(DrawList& list, const Rect& area) const;
    void DrawTiles(DrawList& list, const Rect& area) const;
};

// Shows any texture, such as a photo or the target of a camera.
class TextureImage : public Graphic {
public:
    void Members(MemberList& m) override;

    std::shared_ptr<const Texture> texture;
    Rect part{0, 0, 1, 1};    // 0 to 1 of the texture, from its upper left corner
    SharedMaterial material;  // optional

protected:
    void DrawContent(DrawList& list) override;
};
