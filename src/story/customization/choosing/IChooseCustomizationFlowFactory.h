// Creates the flow in which the player chooses how something looks, in front of the place.
#pragma once
#include "foundation/fibers/routine.h"
#include "foundation/values/optional_id.h"
#include "story/customization/core/SharedCustomizable.h"

#include <vector>

struct IFlow;

struct ChooseCustomizationFlowParameters {
    bool CanCancel = false, UserInitiated = false;  // UserInitiated: opened by the player
    bool ShowOptions = false;                       // set by the flow
    bool OnlyDisplayOneTab = false;
    OptionalId CustomTransition = {};       // replaces the customizable's own
    Routine EntryFlow = {}, ExitFlow = {};  // run while the view opens, and before it closes
    bool HideViewsBelow = false;
    // The player must choose all of these before leaving, in this order.
    std::vector<SharedCustomizable> ForcedCustomizables = {};
    // If set, the view has exactly these tabs.
    std::optional<std::vector<SharedCustomizable>> OverrideAvailableCustomizables = {};
};

struct IChooseCustomizationFlowFactory {
    virtual ~IChooseCustomizationFlowFactory() = default;
    virtual std::shared_ptr<IFlow> CreateFlow(SharedCustomizable customizable,
                                              ChooseCustomizationFlowParameters parameters) = 0;
};
