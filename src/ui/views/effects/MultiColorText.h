// Gives the letters of a text one colour after another, and then the first again.
#pragma once
#include "engine/canvas/graphic.h"

struct MultiColorText : Component, IMeshModifier {
    void Members(MemberList& m) override;
    void Modify(std::vector<Vertex>& corners) override;

    std::vector<Colour> colors;
};
