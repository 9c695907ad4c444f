// Nails a texture to the node's coordinates: a graphic of another size shows more or less of it,
// not a stretched one. It begins at the pivot.
#pragma once
#include "engine/canvas/graphic.h"
#include "foundation/records/members.h"

struct UVRectMeshEffect : Component, IMeshModifier {
    void Members(MemberList& m) override { m("scale", scaleMultiplier, "Textures for each unit"); }
    void Modify(std::vector<Vertex>& corners) override {
        for (Vertex& corner : corners) {
            corner.u = corner.x * scaleMultiplier.x;
            corner.v = 1 - corner.y * scaleMultiplier.y;  // textures begin at their upper edge
        }
    }
    bool ModifiesWhenOff() const override { return true; }

    Vector2 scaleMultiplier{1, 1};
};
