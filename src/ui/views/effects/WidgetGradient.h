// Colours a graphic with a gradient. The gradient is one unit long, so make the graphic one unit
// large and scale it.
#pragma once
#include "engine/canvas/graphic.h"

class WidgetGradientBase : public Component, public IMeshModifier {
public:
    void Members(MemberList& m) override;
    void Modify(std::vector<Vertex>& corners) override;
    void SetColors(Colour top, Colour bottom);

    Colour topColor, bottomColor{0, 0, 0, 1};

protected:
    virtual std::uint32_t GetColor(Vector3 position, std::uint32_t top,
                                   std::uint32_t bottom) const = 0;
};

// The top colour is on the left.
class WidgetGradientHorizontal : public WidgetGradientBase {
    std::uint32_t GetColor(Vector3 position, std::uint32_t top,
                           std::uint32_t bottom) const override;
};

// The top colour is at y = 0, the bottom colour at y = 1. Because y points upwards, the gradient is
// upside down.
class WidgetGradientVertical : public WidgetGradientBase {
    std::uint32_t GetColor(Vector3 position, std::uint32_t top,
                           std::uint32_t bottom) const override;
};
