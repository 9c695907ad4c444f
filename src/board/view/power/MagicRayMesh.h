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

    // Their time runs from 0 to 1 over the flight. The distance is how far the head has come, the
    // length is how much of this way the ray still covers, and alpha is the brightness.
    Curve distanceAnimation, lengthAnimation, alphaCurve;
    Curve rayWidthOverLength;        // from tail to head
    float animationDuration = 0.4f;  // seconds

    void Members(MemberList& m);
};

// The position of a ray at one moment.
struct MagicRayPosition {
    Vector2 start, end;
    float distance = 1,  // 0: the head is at the start, 1: at the end
        length = 1;      // 0: the tail is at the head, 1: at the start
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
