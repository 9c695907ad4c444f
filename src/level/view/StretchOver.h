#pragma once
#include "engine/node/node.h"
#include "engine/node/rectangle.h"

// Moves a node to another parent, and makes it as large as that.
inline void MoveAndFill(Node& node, Node& parent) {
    node.SetParent(parent);
    node.SetLayerRecursively(parent.layer);
    node.position = {};
    node.scale = {1, 1, 1};
    node.GetRectangle().Write({});
}
