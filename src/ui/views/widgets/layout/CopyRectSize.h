// Keeps its node as large as another node, plus a margin. The areas between their anchors must have
// the same size.
#pragma once
#include "engine/node/node.h"

struct CopyRectSize : Component {
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;

    Ref<Node> source;
    Vector2 margin;
};
