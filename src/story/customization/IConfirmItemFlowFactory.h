// Flows that ask the player before something that isn't simply his is put on.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "story/customization/core/SharedCustomizable.h"

struct IFlow;

enum class ConfirmCustomizationItemResult {
    Closed,
    Cancelled,
    Confirmed,  // he may have it
};

struct IConfirmItemFlowFactory {
    virtual ~IConfirmItemFlowFactory() = default;
    virtual std::shared_ptr<IFlow> Create(
        SharedCustomizable customizable, SharedVariation variation,
        EnumeratorResult<ConfirmCustomizationItemResult> result) = 0;
};

// A copy is left, and would be used up.
struct IApplyCustomizationItemFlowFactory : IConfirmItemFlowFactory {};
// None is left: one more can be bought.
struct INotEnoughCustomizationItemFlowFactory : IConfirmItemFlowFactory {};
