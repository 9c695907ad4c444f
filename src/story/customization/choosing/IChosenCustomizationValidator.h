// Whether the player may keep what he has chosen. It may ask him, or sell it.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "story/customization/core/SharedCustomizable.h"

enum class ChosenCustomizationValidatorResult {
    Passed,
    Failed,        // he goes on choosing
    FailedRevert,  // … and has again what was there before
};

struct IChosenCustomizationValidator {
    virtual ~IChosenCustomizationValidator() = default;
    virtual Routine ValidateSelection(
        SharedCustomizable customizable, SharedVariation variation,
        EnumeratorResult<ChosenCustomizationValidatorResult> result) = 0;
};

struct IChosenCustomizationValidatorRegistry {
    virtual ~IChosenCustomizationValidatorRegistry() = default;
    virtual void Register(IChosenCustomizationValidator& validator) = 0;  // the caller keeps it
};
