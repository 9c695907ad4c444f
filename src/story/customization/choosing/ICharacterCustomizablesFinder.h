// Finds what the player can change about the people of the current episode.
#pragma once
#include "ICustomizableButtonVisibility.h"
#include "story/customization/core/SharedCustomizable.h"

#include <vector>

struct ICharacterCustomizablesFinder {
    virtual ~ICharacterCustomizablesFinder() = default;
    // Only finds customizables with a visible button, in the episode's order.
    virtual std::vector<SharedCustomizable> FindCustomizablesWithSameTypeAsCustomizable(
        const ICustomizable& customizable) const = 0;
    virtual std::vector<SharedCustomizable> FindCustomizablesWithType(
        CustomizableType type) const = 0;
    virtual bool IsAnyVisibleWithType(CustomizableType type) const = 0;
};
