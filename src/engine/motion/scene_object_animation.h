// What shall happen to a node over time, written in templates: a component of a class of its own
// for each kind. How a kind is played says its logic, see animation_logic.h.
#pragma once
#include "engine/node/node.h"

class SceneObjectAnimation : public Component {};

// Something to play on a node. Views, buttons and code refer to it.
//   Arrive: { SceneObjectAnimator: { target: "Panel" }, WidgetScalerAnimation: { curve: { … } } }
class SceneObjectAnimator : public Component {
public:
    void Members(MemberList& m) override;
    void OnMembersRead() override;

    Node& Target() const { return target_ ? *target_ : Owner(); }

    Ref<SceneObjectAnimation> animation;  // without one, the first that stands beside it

private:
    Ref<Node> target_;
};
