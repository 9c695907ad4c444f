// Flows that run when players choose something that costs a copy or coins. They may ask first.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "story/customization/core/SharedCustomizable.h"

struct IFlow;

// The most careful answer comes first, because PurchaseAnswer takes the smallest one if the player
// presses several buttons at once.
enum class ConfirmCustomizationItemResult {
    Closed,
    Cancelled,
    Confirmed,  // the player can have it
};

struct IConfirmItemFlowFactory {
    virtual ~IConfirmItemFlowFactory() = default;
    virtual std::shared_ptr<IFlow> Create(
        SharedCustomizable customizable, SharedVariation variation,
        EnumeratorResult<ConfirmCustomizationItemResult> result) = 0;
};

// Used if a copy is left, which the choice would use up.
struct IApplyCustomizationItemFlowFactory : IConfirmItemFlowFactory {};
// Used if no copy is left, but another one can be bought.
struct INotEnoughCustomizationItemFlowFactory : IConfirmItemFlowFactory {};
