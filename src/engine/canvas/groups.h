// What holds for a node and all below it: alpha, touches, clips and masks.
#pragma once
#include "engine/draw/cameras/visible.h"
#include "engine/node/component.h"
#include "foundation/values/colour.h"
#include "foundation/values/rect.h"

struct Picture;

// Fades, and takes touches or not, for all below it.
class CanvasGroup : public Component, public IDrawScope {
public:
    void Members(MemberList& m) override;
    void Hand(DrawScope& scope) override;

    float alpha = 1;
    bool touch = true;
    bool asOnePicture = false;  // nothing shines through what covers it while it fades
};

// Shows what lies below only inside of the node's area.
class Clip : public Component, public IDrawScope {
public:
    void Members(MemberList& m) override;
    void Hand(DrawScope& scope) override;
    Rect Area() const;  // in the node's coordinates

    Margins margins;  // positive ones cut more off
};

// Shows what lies below only under the opaque pixels of a picture.
class Mask : public Component, public IDrawScope, private IVisible {
public:
    void Members(MemberList& m) override;
    void Hand(DrawScope& scope) override;

    const Picture* picture = nullptr;

private:
    void Draw(DrawList& list) override;
};
