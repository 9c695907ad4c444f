// Describes an animation of a node. Each kind has a component class of its own, to be used in
// templates, and a logic that plays it: see animation_logic.h.
#pragma once
#include "engine/node/node.h"

class SceneObjectAnimation : public Component {};

// An animation and the node to play it on. Views, buttons and code refer to it.
//   Arrive: { SceneObjectAnimator: { target: "Panel" }, WidgetScalerAnimation: { curve: { … } } }
class SceneObjectAnimator : public Component {
public:
    void Members(MemberList& m) override;
    void OnMembersRead() override;

    Node& Target() const { return target_ ? *target_ : Owner(); }

    Ref<SceneObjectAnimation> animation;  // default: the first one on the same node

private:
    Ref<Node> target_;
};
