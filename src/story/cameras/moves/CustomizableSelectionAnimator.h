// Plays an animation when the player begins to choose something in the place: a lamp lights up, a
// curtain is drawn. Its node needs a LifecycleBroadcaster.
#pragma once
#include "engine/motion/scene_object_animation.h"
#include "foundation/records/members.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"
#include "story/customization/core/ICustomizableVisualizer.h"

class CustomizableSelectionAnimator : public Component {
public:
    void Members(MemberList& m) override {
        m("prop", prop);
        m("animator", animator);
        m("shouldPlayFromUserSelection", shouldPlayFromUserSelection);
        m("shouldPlayFromCutsceneFlows", shouldPlayFromCutsceneFlows);
    }
    bool PlaysFor(OpenedBy openedBy) const {
        return animator && (openedBy == OpenedBy::Player ? shouldPlayFromUserSelection
                                                         : shouldPlayFromCutsceneFlows);
    }

    Ref<ICustomizableVisualizer> prop;  // null: plays whenever any choice has ended
    Ref<SceneObjectAnimator> animator;  // null: plays nothing
    bool shouldPlayFromUserSelection = true;
    bool shouldPlayFromCutsceneFlows = false;
};
