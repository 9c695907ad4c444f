// Pictures in the world.
#pragma once
#include "engine/draw/material.h"
#include "engine/draw/picture.h"
#include "engine/node/component.h"
#include "visible.h"

// In documents a layer is its name.
struct SortingLayer {
    int number = 0;
    bool operator==(const SortingLayer&) const = default;
};

// From back to front. What names no layer is on "Default".
void SetSortingLayers(std::vector<std::string> names);
std::string ToText(SortingLayer layer);
bool FromText(std::string_view name, SortingLayer& layer);

// Its middle lies on the node's place.
class Sprite : public Component, public IVisible, public IDrawsWithMaterial {
public:
    const Picture* picture = nullptr;
    Vector2 size;  // in units of the world; zero is as large as the picture
    Colour tint;
    bool flipAcross = false, flipDown = false;
    Blend blend = Blend::Over;
    SortingLayer layer;
    int order = 0;
    SharedMaterial material;
    SharedTexture lightmap;  // how light it is where, see DrawList::LightBy; it fills the sprite

    Rect Area() const;  // around the node's place

    void Members(MemberList& m) override;
    void Draw(DrawList& list) override;
    Sorting SortingPlace() const override {
        return {layer.number, order + (material ? material->queueOffset : 0)};
    }
    SharedMaterial& UsedMaterial() override { return material; }
};

// The node and all below it lie in one place between the others.
class SortingGroup : public Component, public IDrawScope {
public:
    SortingLayer layer;
    int order = 0;

    void Members(MemberList& m) override;
    void Hand(DrawScope& scope) override;
};
