// Records of scenes that let the player choose something, or change it themselves.
#pragma once
#include <string>
#include <vector>

struct ICustomizationAction {
    virtual ~ICustomizationAction() = default;
    virtual std::vector<std::string> CustomizableIds() const = 0;
};
