// Moves the picture of the place sideways so that its middle is in the rectangle that a view leaves
// free. Moves it back when no rectangle is left.
#pragma once
#include "ICustomizationCameraAnimatorFactory.h"
#include "ICustomizationCameraRectangleRegistry.h"
#include "engine/node/object.h"
#include "foundation/fibers/fiber.h"

#include <optional>

struct ILocationCamera;

class ShiftCameraAnimator final : public IShiftCameraAnimator {
public:
    static constexpr float ANIMATION_DURATION = 1;  // seconds

    // Where the picture is sliding to right now, shared by all animators of a camera. An animator
    // that is created meanwhile later returns the picture to this position, not to where it
    // happened to be.
    using Goal = std::shared_ptr<std::optional<float>>;

    ShiftCameraAnimator(ShiftCameraAnimatorMode mode,
                        ICustomizationCameraRectangleRegistry& rectangleRegistry,
                        ILocationCamera& camera,
                        const ICustomizationCameraRectangleShiftCalculator& shiftCalculator,
                        Goal goal);

    void Release() override;
    Routine AnimatedRelease() override;

private:
    void RectanglesChanged();
    Routine AnimateShift(Ref<CustomizationCameraRectangle> rectangle);
    Routine StopAnimation() { return Slide(initialHorizontalShift_); }
    Routine Slide(float target);

    const ShiftCameraAnimatorMode mode_;
    ICustomizationCameraRectangleRegistry& rectangleRegistry_;
    ILocationCamera& camera_;
    const ICustomizationCameraRectangleShiftCalculator& shiftCalculator_;
    const Goal goal_;
    const float initialHorizontalShift_;
    bool firstTimeSnap_;
    // Rectangles that are older than this animator. It doesn't move the picture to them, but only
    // moves it back when they're gone, too.
    std::vector<CustomizationCameraRectangle*> olderRectangles_;
    std::vector<Connection> connections_;  // empty once it's released
    Fiber fiber_;
};
