// Pictures on a canvas.
#pragma once
#include "engine/draw/material.h"
#include "foundation/records/members.h"
#include "graphic.h"

#include <memory>

struct Picture;
class Texture;

NAMED_ENUM(ImageFill, Whole, Across, Upwards, Circle)

// A picture out of the atlas. Its own settings say how it stretches; without a picture it is a
// plain surface.
class Image : public Graphic {
public:
    void Members(MemberList& m) override;

    const Picture* picture = nullptr;
    ImageFill fill = ImageFill::Whole;
    float amount = 1;    // of what is filled: from the left, from below, or clockwise from the top
    bool tiled = false;  // repeats at its own size
    bool keepShape = false;  // as large as fits, without being stretched
    bool covers = false;     // as small as leaves nothing free, without being stretched

protected:
    void DrawPlain(DrawList& list) override;

private:
    void DrawPart(DrawList& list, const Rect& area) const;
    void DrawTiles(DrawList& list, const Rect& area) const;
};

// Any texture: a photo, a target that a camera draws into.
class TextureImage : public Graphic {
public:
    void Members(MemberList& m) override;

    std::shared_ptr<const Texture> texture;
    Rect part{0, 0, 1, 1};    // counted from the upper left corner
    SharedMaterial material;  // none draws it plainly

protected:
    void DrawPlain(DrawList& list) override;
};
