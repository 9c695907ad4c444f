// A record that lets the player choose how something looks, in the middle of a scene.
#pragma once
#include "ICustomizationAction.h"
#include "foundation/values/optional_id.h"
#include "story/actions/CutsceneData.h"

struct ChooseCustomizationActionData : ActionData, ICustomizationAction {
    std::string CustomizableId;
    bool WaitForTransition = false;                    // waits until the flow has left the stack
    bool AnimateTransition = false;                    // uses CustomTransition
    OptionalId CustomTransition;                       // the name of an effect
    std::vector<std::string> AdditionalCustomizables;  // also chosen on this visit

    void Members(MemberList& m) override;
    std::vector<std::string> CustomizableIds() const override;
};
