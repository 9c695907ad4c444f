// Records of scenes that let the player choose something, or change it themselves.
#pragma once
#include "foundation/values/optional_id.h"
#include "story/cutscenes/IHistoryTrackedAction.h"

#include <string>
#include <vector>

struct ICustomizationAction : IHistoryTrackedAction {
    virtual std::vector<std::string> CustomizableIds() const = 0;
    // What the first of them looks like from then on; null if the player chooses.
    virtual const OptionalId* ChangesTo() const { return nullptr; }
};
