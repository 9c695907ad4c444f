// Shows a mesh in the world.
#pragma once
#include "engine/draw/material.h"
#include "engine/draw/mesh.h"
#include "engine/node/component.h"
#include "visible.h"

class MeshView : public Component, public IVisible, public IDrawsWithMaterial {
public:
    std::shared_ptr<Mesh> mesh;
    SharedTexture texture;    // null: the material's; if that has none, white
    SharedMaterial material;  // if null or solid, the mesh is written to the depth buffer
    Colour tint;
    int order = 0;  // for materials that blend

    void Members(MemberList& m) override;
    void Draw(DrawList& list) override;
    Sorting GetSorting() const override {
        return {0, order + (material ? material->queueOffset : 0)};
    }
    SharedMaterial& UsedMaterial() override { return material; }
};
