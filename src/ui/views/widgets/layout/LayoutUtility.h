// Updates the layout immediately, for code that can't wait for the end of the frame.
#pragma once

class Node;

namespace LayoutUtility {
void ForceUpdateLayout(Node& root);       // of this node and all active ones below it
int GetTransformDepth(const Node& node);  // the number of nodes above it
}  // namespace LayoutUtility
