// Whether the player sees a button that leads to something that can be dressed or restyled.
#pragma once
#include "story/customization/core/ICustomizableVisualizer.h"

struct ICustomizableButtonVisibilityRegistry {
    virtual ~ICustomizableButtonVisibilityRegistry() = default;
    virtual bool IsVisible(const std::string& customizableId, CustomizableType type) const = 0;
};
