// Gives a graphic an outline: eight coloured copies of it, shifted, behind itself.
#pragma once
#include "engine/canvas/graphic.h"

class OutlineWidget : public Component, public IMeshModifier {
public:
    void Members(MemberList& m) override;
    void Modify(std::vector<Vertex>& corners) override;
    void ModifyVertex(std::vector<Vertex>& vertices, std::size_t index, float offsetX,
                      float offsetY) const;

    Vector2 amount;
    Colour color{0, 0, 0, 1};
    float alphaMultiplier = 1;  // an exponent: more than 1 thins out what is half transparent
};
