// Marks the part of a view where the middle of the scene should be, such as the free space next to
// a panel.
#pragma once
#include "ICustomizationCameraRectangleRegistry.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/values/vector.h"

class Rectangle;

class CustomizationCameraRectangle final : public ComponentLifecycleBroadcaster {
public:
    // Raised when its size changes, and once after it is enabled.
    Event<CustomizationCameraRectangle&> Changed;

    Rectangle& Rect() const;
    void OnEnabled() override;
    void OnEndOfFrame() override;

private:
    std::optional<Vector2> lastSize_;
};

class CustomizationCameraRectangleController final
    : ComponentLifecycleHandler<CustomizationCameraRectangle>,
      public ICustomizationCameraRectangleRegistry {
public:
    CustomizationCameraRectangleController()
        : ComponentLifecycleHandler(InitializationTiming::EnableDisable) {}
    const std::vector<CustomizationCameraRectangle*>& Rectangles() const override {
        return rectangles_;
    }

private:
    void InitializeComponent(CustomizationCameraRectangle& rectangle) override;
    void TeardownComponent(CustomizationCameraRectangle& rectangle) override;

    std::vector<CustomizationCameraRectangle*> rectangles_;
    std::vector<Connection> changes_;  // one per rectangle, in the same order
};

struct CustomizationCameraRectangleShiftCalculator final
    : ICustomizationCameraRectangleShiftCalculator {
    std::optional<float> CalculateHorizontalShift(
        const CustomizationCameraRectangle& rectangle) const override;
};
