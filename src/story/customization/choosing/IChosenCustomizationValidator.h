// Decides whether the player can keep a chosen variation. It may ask the player first, or sell the
// variation.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "story/customization/core/SharedCustomizable.h"

enum class ChosenCustomizationValidatorResult {
    Passed,
    Failed,        // the player goes on choosing
    FailedRevert,  // like Failed, but the old variation is restored
};

struct IChosenCustomizationValidator {
    virtual ~IChosenCustomizationValidator() = default;
    virtual Routine ValidateSelection(
        SharedCustomizable customizable, SharedVariation variation,
        EnumeratorResult<ChosenCustomizationValidatorResult> result) = 0;
};

struct IChosenCustomizationValidatorRegistry {
    virtual ~IChosenCustomizationValidatorRegistry() = default;
    virtual void Register(IChosenCustomizationValidator& validator) = 0;  // owned by the caller
};
