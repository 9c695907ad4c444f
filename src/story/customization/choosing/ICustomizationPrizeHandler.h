// Shows what the player gets for a choice.
#pragma once
#include "engine/node/object.h"
#include "foundation/fibers/routine.h"
#include "story/customization/core/SharedCustomizable.h"

#include <functional>
#include <vector>

struct IChooseCustomizationView;

struct CustomizationPrizeContext {
    SharedCustomizable customizable;
    Ref<IChooseCustomizationView> view;                // the prize flies to its counters
    std::function<void()> started;                     // may be empty
    std::function<void()> showSecondaryCustomizables;  // called when the prize has been given
};

struct ICustomizationPrizeHandler {
    virtual ~ICustomizationPrizeHandler() = default;
    virtual Routine ShowPrize(CustomizationPrizeContext context) = 0;
};

struct ICustomizationPrizeHandlerRegistry {
    virtual ~ICustomizationPrizeHandlerRegistry() = default;
    virtual const std::vector<ICustomizationPrizeHandler*>& Handlers() const = 0;
    virtual void Register(ICustomizationPrizeHandler& prizeHandler) = 0;  // owned by the caller
};
