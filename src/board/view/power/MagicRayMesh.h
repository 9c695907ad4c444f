// Draws rays of light in one mesh. Each ray is a strip from its tail to its head. Positions are
// relative to the node.
#pragma once
#include "engine/draw/cameras/visible.h"
#include "engine/draw/picture.h"
#include "engine/node/component.h"
#include "foundation/values/curve.h"

// The look of a ray, and how it flies.
struct MagicRayLook {
    float maxWidth = 1.5f;  // to each side, where the curve is 1
    float quadDist = 0.5f;  // the preferred length of a part of the strip

    // Over the flight, from 0 to 1. The distance is how far the head has come, the length is how
    // much of this way the tail still covers, and alpha is the brightness.
    Curve distanceAnimation, lengthAnimation, alphaCurve;
    Curve rayWidthOverLength;        // from tail to head
    float animationDuration = 0.4f;  // seconds

    void Members(MemberList& m);
};

// The position of a ray at one moment.
struct MagicRayPosition {
    Vector2 start, end;
    float distance = 1,  // of the head from the start
        length = 1;      // of the tail from the head
};

class MagicRayMesh : public Component, public IVisible {
public:
    void Members(MemberList& m) override;
    void Draw(DrawList& list) override;

    void Clear() { corners_.clear(); }
    void AddRay(const MagicRayLook& look, const MagicRayPosition& ray, Colour colour);
    std::size_t CountQuads() const { return corners_.size() / 4; }

private:
    const Picture* picture_ = nullptr;  // stretched along the whole ray
    std::vector<Vertex> corners_;
};
