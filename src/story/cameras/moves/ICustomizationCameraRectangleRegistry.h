// The parts of views in which the middle of the scene should stand.
#pragma once
#include "foundation/events/event.h"

#include <optional>
#include <vector>

class CustomizationCameraRectangle;

struct ICustomizationCameraRectangleRegistry {
    virtual ~ICustomizationCameraRectangleRegistry() = default;
    Event<> RectanglesChanged;
    Event<CustomizationCameraRectangle&> RectangleTransformChanged;
    // Those that are switched on, in the order in which they came.
    virtual const std::vector<CustomizationCameraRectangle*>& Rectangles() const = 0;
};

struct ICustomizationCameraRectangleShiftCalculator {
    virtual ~ICustomizationCameraRectangleShiftCalculator() = default;
    // Of the lens; none if the rectangle stands in no view.
    virtual std::optional<float> CalculateHorizontalShift(
        const CustomizationCameraRectangle& rectangle) const = 0;
};
