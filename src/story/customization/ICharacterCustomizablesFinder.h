// What the player may change about the people of the present episode.
#pragma once
#include "ICustomizableButtonVisibility.h"

#include <vector>

struct ICustomizable;

struct ICharacterCustomizablesFinder {
    virtual ~ICharacterCustomizablesFinder() = default;
    // Those that he sees, in the episode's order.
    virtual std::vector<ICustomizable*> FindCustomizablesWithType(CustomizableType type) const = 0;
    virtual bool IsAnyVisibleWithType(CustomizableType type) const = 0;
};
