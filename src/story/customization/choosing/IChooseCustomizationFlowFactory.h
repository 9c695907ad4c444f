// Lets the player choose how something looks, in front of the place where it stands.
#pragma once
#include "foundation/fibers/routine.h"
#include "foundation/values/optional_id.h"
#include "story/customization/core/SharedCustomizable.h"

#include <vector>

struct IFlow;

struct ChooseCustomizationFlowParameters {
    bool CanCancel = false, UserInitiated = false;  // not a scene, the player has opened it
    bool ShowOptions = false;                       // the flow sets it
    bool OnlyDisplayOneTab = false;
    OptionalId CustomTransition = {};       // in place of the customizable's own
    Routine EntryFlow = {}, ExitFlow = {};  // while its view comes, and before it goes
    bool HideViewsBelow = false;
    // All of them need a choice before the player can leave, in this order.
    std::vector<SharedCustomizable> ForcedCustomizables = {};
    // Exactly these tabs.
    std::optional<std::vector<SharedCustomizable>> OverrideAvailableCustomizables = {};
};

struct IChooseCustomizationFlowFactory {
    virtual ~IChooseCustomizationFlowFactory() = default;
    virtual std::shared_ptr<IFlow> CreateFlow(SharedCustomizable customizable,
                                              ChooseCustomizationFlowParameters parameters) = 0;
};
