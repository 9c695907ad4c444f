// What happens while the player chooses how something looks, or a scene changes it. Whoever does so
// raises them.
#pragma once
#include "foundation/events/hook_list.h"
#include "foundation/values/optional_id.h"
#include "story/customization/core/SharedCustomizable.h"

#include <string>
#include <vector>

enum class OpenedBy { Story, Player };

struct ChosenCustomization {
    SharedCustomizable customizable;
    OptionalId variationId;     // as it is stored; empty when nothing is
    std::string variationName;  // its id where it has none
    OpenedBy openedBy = OpenedBy::Story;
};

struct IChooseCustomizationFlowEvents {
    virtual ~IChooseCustomizationFlowEvents() = default;

    // The customizable with which it has begun. The view isn't seen yet; it ends with the choice
    // still provisional.
    Event<const SharedCustomizable&, OpenedBy> FlowStarted, FlowEnded;
    Event<const ChosenCustomization&> CustomizationSelectionChanged;  // with each tap
    // A choice of the story is about to show itself in the place.
    Event<const SharedCustomizable&, OpenedBy> StartApplyingSelection;
    // For everything that changes with an accepted choice one of its own.
    Event<const ChosenCustomization&> CustomizationChosen;
    Event<const SharedCustomizable&, const std::vector<SharedVariation>&> VariationsSeen;
    HookList<SharedCustomizable> CustomizableSelectedFlow;  // after an accepted visit
    Event<const SharedCustomizable&> CustomizableChanged;   // the view shows another one
};
