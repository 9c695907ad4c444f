// The base of widgets that change the corners of the graphic beside them.
#pragma once
#include "engine/canvas/graphic.h"

struct UIBaseWidget : Component, IMeshModifier {
    // Without corners both stay as they were.
    static void GetMinMax(const std::vector<Vertex>& verts, Vector2& min, Vector2& max);
};
