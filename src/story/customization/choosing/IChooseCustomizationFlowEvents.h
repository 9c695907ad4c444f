// Events of choices, and of changes that scenes make. The flow or the scene's record raises them.
#pragma once
#include "foundation/events/hook_list.h"
#include "foundation/values/optional_id.h"
#include "story/customization/core/SharedCustomizable.h"

#include <string>
#include <vector>

enum class OpenedBy { Story, Player };

struct ChosenCustomization {
    SharedCustomizable customizable;
    OptionalId variationId;     // as stored; an empty id if nothing is
    std::string variationName;  // the id if there is no such variation
    OpenedBy openedBy = OpenedBy::Story;
};

struct IChooseCustomizationFlowEvents {
    virtual ~IChooseCustomizationFlowEvents() = default;

    // Both pass the customizable that the flow began with. FlowStarted is raised before the view is
    // visible, FlowEnded before the choices of a scene are saved.
    Event<const SharedCustomizable&, OpenedBy> FlowStarted, FlowEnded;
    // The player has accepted the last choice. Passes the same customizable. Grant gifts now,
    // because the player may close the game before CustomizableSelectedFlow runs.
    Event<const SharedCustomizable&> SelectionAccepted;
    Event<const ChosenCustomization&> CustomizationSelectionChanged;  // a variation was tapped
    // A choice that the story asked for is about to be shown in the place.
    Event<const SharedCustomizable&, OpenedBy> StartApplyingSelection;
    // Raised for each customizable of an accepted choice.
    Event<const ChosenCustomization&> CustomizationChosen;
    Event<const SharedCustomizable&, const std::vector<SharedVariation>&> VariationsSeen;
    HookList<SharedCustomizable> CustomizableSelectedFlow;  // run when an accepted view has closed
    Event<const SharedCustomizable&> CustomizableChanged;   // the view now shows this one
};
