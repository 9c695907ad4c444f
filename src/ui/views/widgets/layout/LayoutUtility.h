// Layout at once, where somebody can't wait for the end of the frame.
#pragma once

class Node;

namespace LayoutUtility {
void ForceUpdateLayout(Node& root);  // all that is switched on below it, children before parents
int GetTransformDepth(const Node& node);  // how many nodes lie above it
}  // namespace LayoutUtility
