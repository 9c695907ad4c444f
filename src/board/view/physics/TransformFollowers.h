// Small components for positions: one copies them to another node, the other shows them to
// developers.
#pragma once
#include "engine/node/component.h"
#include "engine/node/object.h"
#include "foundation/values/vector.h"

class Node;

// Makes a drawn node follow a moving one: at the end of each frame, it gets the same position and
// rotation relative to its own parent.
class LocalPositionSync : public Component {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;

private:
    Ref<Node> childTransform_;
};

// Shows the world position and scale of its node.
class TransformDebug : public Component {
public:
    Vector3 lossyPosition, lossyScale;

    void Members(MemberList& m) override;
    void OnFirstRun() override { OnUpdate(); }
    void OnUpdate() override;
};
