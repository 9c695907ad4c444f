// What happens while the player chooses how something looks.
#pragma once
#include "foundation/events/event.h"

#include <string>

// For everything that changes with a choice one of its own.
struct ChosenCustomization {
    std::string customizableId, customizableName;
    std::string variationId, variationName;  // empty: it has none
    bool userInitiated = false;              // not a scene, the player has opened it
};

struct IChooseCustomizationFlowEvents {
    virtual ~IChooseCustomizationFlowEvents() = default;
    Event<const ChosenCustomization&> CustomizationChosen;
};
