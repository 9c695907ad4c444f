// Whether the player sees a button that leads to something that can be dressed or restyled.
#pragma once
#include "story/customization/core/ICustomizableVisualizer.h"

struct ICustomizableButtonVisibilityHandler {
    virtual ~ICustomizableButtonVisibilityHandler() = default;
    virtual bool IsVisible(const std::string& customizableId, CustomizableType type) const = 0;
};

// One of them is enough to show it. Other rooms ask all of them through this, too.
struct ICustomizableButtonVisibilityRegistry : ICustomizableButtonVisibilityHandler {
    virtual void Register(const ICustomizableButtonVisibilityHandler& handler) = 0;
};
