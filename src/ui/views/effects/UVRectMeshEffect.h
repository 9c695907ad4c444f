// Ties a texture to the node's coordinates, starting at its pivot. If the graphic grows, it shows
// more of the texture instead of stretching it.
#pragma once
#include "engine/canvas/graphic.h"
#include "foundation/records/members.h"

struct UVRectMeshEffect : Component, IMeshModifier {
    void Members(MemberList& m) override { m("scale", scaleMultiplier, "Textures per unit"); }
    void Modify(std::vector<Vertex>& corners) override {
        for (Vertex& corner : corners) {
            corner.u = corner.x * scaleMultiplier.x;
            corner.v = 1 - corner.y * scaleMultiplier.y;  // v = 0 is the upper edge
        }
    }
    bool ModifiesWhenDisabled() const override { return true; }

    Vector2 scaleMultiplier{1, 1};
};
