// The parts of views where the middle of the scene should be.
#pragma once
#include "foundation/events/event.h"

#include <optional>
#include <vector>

class CustomizationCameraRectangle;

struct ICustomizationCameraRectangleRegistry {
    virtual ~ICustomizationCameraRectangleRegistry() = default;
    Event<> RectanglesChanged;
    Event<CustomizationCameraRectangle&> RectangleTransformChanged;
    // The enabled ones, in the order in which they were enabled.
    virtual const std::vector<CustomizationCameraRectangle*>& Rectangles() const = 0;
};

struct ICustomizationCameraRectangleShiftCalculator {
    virtual ~ICustomizationCameraRectangleShiftCalculator() = default;
    // The lens's shift, or nothing if the rectangle isn't in a view.
    virtual std::optional<float> CalculateHorizontalShift(
        const CustomizationCameraRectangle& rectangle) const = 0;
};
