// Slides the picture of the place sideways, so that its middle stands in the rectangle that a view
// leaves free, and back when there is none any more.
#pragma once
#include "ICustomizationCameraAnimatorFactory.h"
#include "ICustomizationCameraRectangleRegistry.h"
#include "engine/node/object.h"
#include "foundation/fibers/fiber.h"

#include <optional>

struct ILocationCamera;

class ShiftCameraAnimator final : public IShiftCameraAnimator {
public:
    // Where the picture slides to right now; all animators of a camera share it. Whoever comes
    // meanwhile leaves it there in the end, not where it was by chance.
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
    // Those that stood before this came don't move it.
    std::vector<CustomizationCameraRectangle*> older_;
    std::vector<Connection> connections_;  // none once it's released
    Fiber fiber_;
};
