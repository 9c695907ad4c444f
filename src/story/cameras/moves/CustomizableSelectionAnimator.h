// Stands in a place beside something that the player can choose, and plays something there when he
// begins to: a lamp lights up, a curtain is drawn. Its node needs a LifecycleBroadcaster.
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

    Ref<ICustomizableVisualizer> prop;  // none: plays when a choice has ended, whichever
    Ref<SceneObjectAnimator> animator;  // none: plays nothing
    bool shouldPlayFromUserSelection = true;
    bool shouldPlayFromCutsceneFlows = false;
};
