// Decides whether the player sees a button for dressing or restyling something.
#pragma once
#include "story/customization/core/ICustomizableVisualizer.h"

struct ICustomizableButtonVisibilityHandler {
    virtual ~ICustomizableButtonVisibilityHandler() = default;
    virtual bool IsVisible(const std::string& customizableId, CustomizableType type) const = 0;
};

// A button is visible if any handler returns true. Other rooms use the registry to ask them all.
struct ICustomizableButtonVisibilityRegistry : ICustomizableButtonVisibilityHandler {
    virtual void Register(const ICustomizableButtonVisibilityHandler& handler) = 0;
};
