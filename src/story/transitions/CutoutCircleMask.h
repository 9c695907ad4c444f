// Shows everything below its node, except in a round hole around the node's pivot. Clips animate
// "holeSize". The hole has the node's proportions, so it's only a circle if the node is square.
//
//   Iris: { CutoutCircleMask: { precalculatedCutoutMask: "curtains/iris" }, children: { … } }
#pragma once
#include "engine/draw/cameras/visible.h"
#include "engine/draw/material.h"
#include "engine/images/bitmap.h"
#include "engine/node/component.h"
#include "foundation/values/rect.h"

#include <array>

struct Picture;

namespace Transitions {
class CutoutCircleMask : public Component, public IDrawScope, private IVisible {
public:
    void Members(MemberList& m) override;
    void OnCreated() override { PrepareTexture(); }
    void ApplyTo(DrawScope& scope) override;

    float holeSize = 1;  // 1: as large as the node, 0: no hole
    // A picture that is opaque except for its hole. If it's missing, one at least as large as the
    // screen is created, which takes a moment.
    const Picture* precalculatedCutoutMask = nullptr;
    float centreRadius = 0.95f;  // the hole in a created picture; 1 is half the picture's side
    Colour colour;

    static int TextureSide(Vector2 screen);
    static Bitmap MakeTexture(int side, float centreRadius);
    // The place of the picture, and the opaque areas around it: left, right, above and below.
    static std::array<Rect, 5> Parts(const Rect& area, float holeSize);

private:
    void PrepareTexture();
    void Draw(DrawList& list) override;

    SharedTexture maskTexture_;
};
}  // namespace Transitions
