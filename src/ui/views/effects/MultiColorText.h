// Gives the letters of a text different colours in turn, starting again after the last colour.
#pragma once
#include "engine/canvas/graphic.h"

struct MultiColorText : Component, IMeshModifier {
    void Members(MemberList& m) override;
    void Modify(std::vector<Vertex>& corners) override;

    std::vector<Colour> colors;
};
