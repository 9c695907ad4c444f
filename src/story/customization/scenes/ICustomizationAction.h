// Records of scenes that let the player choose something, or that change it themselves. All such
// records must derive from this, otherwise InterruptedSceneUndo can't undo their changes if the
// game is closed during the scene.
#pragma once
#include "foundation/values/optional_id.h"
#include "story/cutscenes/IHistoryTrackedAction.h"

#include <string>
#include <vector>

struct ICustomizationAction : IHistoryTrackedAction {
    virtual std::vector<std::string> CustomizableIds() const = 0;
    // The new variation of the first customizable; null if the player chooses.
    virtual const OptionalId* GetNewVariation() const { return nullptr; }
};
