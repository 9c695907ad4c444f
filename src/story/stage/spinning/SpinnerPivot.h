#pragma once
#include "ISpinnerPivot.h"
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "engine/node/node.h"

// Of a place: SpinnerPivot: { transform: "Stand" }. It can be turned as long as it is switched on.
class SpinnerPivot final : public ComponentLifecycleBroadcaster, public ISpinnerPivot {
public:
    void Members(MemberList& m) override;
    Node* Transform() const override { return transform_.Get(); }

private:
    Ref<Node> transform_;
};

// Of a person: what her bones stand on, the first child with "rig" in its name.
class CharacterSpinnerPivot final : public ISpinnerPivot {
public:
    static Node* FindRig(const Node& character);  // or none

    explicit CharacterSpinnerPivot(Node& rig) : rig_(rig) {}
    Node* Transform() const override { return rig_.Get(); }

private:
    const Ref<Node> rig_;
};
