#include "LayoutUtility.h"

#include "engine/node/layout.h"

namespace {
void MarkBelow(Node& node) {
    if (node.FindRectangle()) node.LayoutChanged();
    for (const auto& child : node.RawChildren())
        if (!child->IsDestroyed() && child->ActiveSelf()) MarkBelow(*child);
}
}  // namespace

void LayoutUtility::ForceUpdateLayout(Node& root) {
    MarkBelow(root);
    Layout::Update(root);
}

int LayoutUtility::GetTransformDepth(const Node& node) {
    int depth = 0;
    for (const Node* above = node.Parent(); above; above = above->Parent()) ++depth;
    return depth;
}
