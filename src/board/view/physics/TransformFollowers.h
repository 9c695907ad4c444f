// Small things about places: one node that follows another's, and one whose place is looked at.
#pragma once
#include "engine/node/component.h"
#include "engine/node/object.h"
#include "foundation/values/vector.h"

class Node;

// What is drawn follows what moves: at the end of each frame it lies in the same place of its own
// parent.
class LocalPositionSync : public Component {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;

private:
    Ref<Node> childTransform_;
};

// Shows the place and size of its node in the world.
class TransformDebug : public Component {
public:
    Vector3 lossyPosition, lossyScale;

    void Members(MemberList& m) override;
    void OnFirstRun() override { OnUpdate(); }
    void OnUpdate() override;
};
