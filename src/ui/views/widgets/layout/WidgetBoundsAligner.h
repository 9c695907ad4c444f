// Places its node next to the content of another one, for example where a text ends, not its box.
#pragma once
#include "engine/node/node.h"

struct WidgetBoundsAligner : Component {
    void Members(MemberList& m) override;
    void OnUpdate() override;

    Ref<Node> objectToAlign;
    Vector2 alignment{0.5f, 0.5f};  // from the other node's pivot, in multiples of its size
    bool useLocalPosition = true;
};
