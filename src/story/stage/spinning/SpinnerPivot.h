#pragma once
#include "ISpinnerPivot.h"
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "engine/node/node.h"

// For things in places: SpinnerPivot: { transform: "Stand" }. It can be turned while it's active.
class SpinnerPivot final : public ComponentLifecycleBroadcaster, public ISpinnerPivot {
public:
    void Members(MemberList& m) override;
    Node* Transform() const override { return transform_.Get(); }

private:
    Ref<Node> transform_;
};

// For people: turns the rig with their bones, which is the first child with "rig" in its name.
class CharacterSpinnerPivot final : public ISpinnerPivot {
public:
    static Node* FindRig(const Node& character);  // or null

    explicit CharacterSpinnerPivot(Node& rig) : rig_(rig) {}
    Node* Transform() const override { return rig_.Get(); }

private:
    const Ref<Node> rig_;
};
