// Lets the player choose how something looks, in front of the place where it stands.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>

struct ICustomizable;
struct IFlow;

struct ChooseCustomizationFlowParameters {
    bool CanCancel = false, UserInitiated = false;
    Routine EntryFlow = {}, ExitFlow = {};  // while its view comes, and before it goes
    bool HideViewsBelow = false;
};

struct IChooseCustomizationFlowFactory {
    virtual ~IChooseCustomizationFlowFactory() = default;
    virtual std::shared_ptr<IFlow> CreateFlow(ICustomizable& customizable,
                                              ChooseCustomizationFlowParameters parameters) = 0;
};
