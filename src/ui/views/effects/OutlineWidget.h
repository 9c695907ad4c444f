// Gives a graphic an outline, by drawing eight shifted copies behind it in one colour.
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
    float alphaMultiplier = 1;  // exponent; above 1, half-transparent parts get a fainter outline
};
