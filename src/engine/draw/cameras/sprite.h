// Pictures in the world.
#pragma once
#include "engine/draw/material.h"
#include "engine/draw/picture.h"
#include "engine/node/component.h"
#include "visible.h"

// Documents refer to a layer by its name.
struct SortingLayer {
    int number = 0;
    bool operator==(const SortingLayer&) const = default;
};

// Sets all layers, from back to front. Anything without a layer is on "Default".
void SetSortingLayers(std::vector<std::string> names);
std::string ToText(SortingLayer layer);
bool FromText(std::string_view name, SortingLayer& layer);

// Shows a picture, with its middle at the node's place.
class Sprite : public Component, public IVisible, public IDrawsWithMaterial {
public:
    const Picture* picture = nullptr;
    Vector2 size;  // before the node's scale; zero: the picture's own size
    Colour tint;
    bool flipAcross = false, flipDown = false;
    Blend blend = Blend::Over;
    SortingLayer layer;
    int order = 0;
    SharedMaterial material;
    SharedTexture lightmap;  // covers the sprite, see DrawList::LightBy

    Rect Area() const;  // around the node's place

    void Members(MemberList& m) override;
    void Draw(DrawList& list) override;
    Sorting GetSorting() const override {
        return {layer.number, order + (material ? material->queueOffset : 0)};
    }
    SharedMaterial& UsedMaterial() override { return material; }
};

// Sorts the node and everything below it as a single element among the others.
class SortingGroup : public Component, public IDrawScope {
public:
    SortingLayer layer;
    int order = 0;

    void Members(MemberList& m) override;
    void ApplyTo(DrawScope& scope) override;
};
