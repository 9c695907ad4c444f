// The base class of widgets that change the vertices of the graphic on the same node.
#pragma once
#include "engine/canvas/graphic.h"

struct UIBaseWidget : Component, IMeshModifier {
    // If there are no vertices, min and max stay as they are.
    static void GetMinMax(const std::vector<Vertex>& verts, Vector2& min, Vector2& max);
};
