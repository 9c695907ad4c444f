// Records of scenes that let the player choose something, or change it themselves.
#pragma once
#include "story/cutscenes/IHistoryTrackedAction.h"

#include <string>
#include <vector>

struct ICustomizationAction : IHistoryTrackedAction {
    virtual std::vector<std::string> CustomizableIds() const = 0;
};
