// Stands beside the content of another element: where a text ends, say, and not where its box does.
#pragma once
#include "engine/node/node.h"

struct WidgetBoundsAligner : Component {
    void Members(MemberList& m) override;
    void OnUpdate() override;

    Ref<Node> objectToAlign;
    Vector2 alignment{0.5f, 0.5f};  // in preferred sizes, from the other one's pivot
    bool useLocalPosition = true;
};
