#pragma once
#include "engine/node/node.h"
#include "engine/node/rectangle.h"

// Puts a node of another tree into this one, as large as its new parent.
inline void StretchOver(Node& node, Node& parent) {
    node.SetParent(parent);
    node.SetLayerBelow(parent.layer);
    node.position = {};
    node.scale = {1, 1, 1};
    node.GetRectangle().Write({});
}
