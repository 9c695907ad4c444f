// Shows what lies below its node everywhere but in a round hole about the node's pivot. Clips move
// "holeSize". The hole is as long and wide as the node, so only a square has a circle.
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
    void Hand(DrawScope& scope) override;

    float holeSize = 1;  // 0: nothing is left of it
    // Opaque but for its hole. Without one a picture as large as the screen is made, which takes a
    // moment.
    const Picture* precalculatedCutoutMask = nullptr;
    float centreRadius = 0.95f;  // of the picture that is made, in halves of its side
    Colour colour;

    static int TextureSide(Vector2 screen);
    static Bitmap MakeTexture(int side, float centreRadius);
    // The picture's place, and what is opaque around it: left, right, above and below.
    static std::array<Rect, 5> Parts(const Rect& area, float holeSize);

private:
    void PrepareTexture();
    void Draw(DrawList& list) override;

    SharedTexture maskTexture_;
};
}  // namespace Transitions
