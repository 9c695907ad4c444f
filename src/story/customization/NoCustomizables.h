// Stands in until there is something to dress.
#pragma once
#include "ICustomizableButtonVisibility.h"

struct NoCustomizables : ICustomizableButtonVisibilityRegistry {
    bool IsVisible(const std::string&, CustomizableType) const override { return false; }
};
