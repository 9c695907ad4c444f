// The player chooses how something looks, in the middle of a scene.
#pragma once
#include "ICustomizationAction.h"
#include "foundation/values/optional_id.h"
#include "story/actions/CutsceneData.h"

struct ChooseCustomizationActionData : ActionData, ICustomizationAction {
    std::string CustomizableId;
    bool WaitForTransition = false;                    // until the whole screen has gone
    bool AnimateTransition = false;                    // with CustomTransition
    OptionalId CustomTransition;                       // the name of an effect
    std::vector<std::string> AdditionalCustomizables;  // to be chosen on the same visit

    void Members(MemberList& m) override;
    std::vector<std::string> CustomizableIds() const override;
};
