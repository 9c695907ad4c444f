// Components that affect everything below their node: alpha, touches, clips and masks.
#pragma once
#include "engine/draw/cameras/visible.h"
#include "engine/node/component.h"
#include "foundation/values/colour.h"
#include "foundation/values/rect.h"

struct Picture;

// Fades the node and everything below it, or keeps touches away from them.
class CanvasGroup : public Component, public IDrawScope {
public:
    void Members(MemberList& m) override;
    void ApplyTo(DrawScope& scope) override;

    float alpha = 1;
    bool touch = true;
    // Ignores presses for a second if the player keeps tapping in the same place.
    bool ignoresTapping = false;
    bool asOnePicture = false;  // fades as a whole: overlapping parts don't show through
};

// Clips everything below the node to the node's area.
class Clip : public Component, public IDrawScope {
public:
    void Members(MemberList& m) override;
    void ApplyTo(DrawScope& scope) override;
    Rect Area() const;  // in the node's coordinates

    Margins margins;  // positive ones make the area smaller
};

// Shows everything below the node only where a picture is opaque.
class Mask : public Component, public IDrawScope, private IVisible {
public:
    void Members(MemberList& m) override;
    void ApplyTo(DrawScope& scope) override;

    const Picture* picture = nullptr;

private:
    void Draw(DrawList& list) override;
};
