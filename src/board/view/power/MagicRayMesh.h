// Draws rays of light: each is a strip from its tail to its head, and all of them together are one
// mesh. Places are those of the node's own space.
#pragma once
#include "engine/draw/cameras/visible.h"
#include "engine/draw/picture.h"
#include "engine/node/component.h"
#include "foundation/values/curve.h"

// What a ray looks like and how it flies.
struct MagicRayLook {
    float maxWidth = 1.5f;  // to each side, where the curve is 1
    float quadDist = 0.5f;  // the wanted length of one piece of the strip

    // Over the flight, from 0 to 1: how far the head has come, how much of the way back the tail
    // still covers, and how bright it is.
    Curve distanceAnimation, lengthAnimation, alphaCurve;
    Curve rayWidthOverLength;        // from tail to head
    float animationDuration = 0.4f;  // seconds

    void Members(MemberList& m);
};

// Where a ray is at one moment.
struct MagicRayPlace {
    Vector2 start, end;
    float distance = 1, length = 1;  // of the head from the start, of the tail from the head
};

class MagicRayMesh : public Component, public IVisible {
public:
    void Members(MemberList& m) override;
    void Draw(DrawList& list) override;

    void Clear() { corners_.clear(); }
    void AddRay(const MagicRayLook& look, const MagicRayPlace& ray, Colour colour);
    std::size_t CountQuads() const { return corners_.size() / 4; }

private:
    const Picture* picture_ = nullptr;  // lies across the ray; its rows are alike
    std::vector<Vertex> corners_;
};
