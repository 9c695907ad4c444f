/*
 * Slides the picture sideways so that the middle of the scene lies where a view leaves room. The
 * constructor subscribes to the rectangle registry; a size change of a newer rectangle starts
 * AnimateShift, which computes the shift and then jumps or slides. Once no rectangle is left the
 * picture moves back, and Release does so at once and ends the subscriptions.
 */
#include "ShiftCameraAnimator.h"

#include "CustomizationCameraRectangle.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "story/cameras/ILocationCamera.h"

#include <algorithm>

ShiftCameraAnimator::ShiftCameraAnimator(
    ShiftCameraAnimatorMode mode, ICustomizationCameraRectangleRegistry& rectangleRegistry,
    ILocationCamera& camera, const ICustomizationCameraRectangleShiftCalculator& shiftCalculator,
    Goal goal)
    : mode_(mode),
      rectangleRegistry_(rectangleRegistry),
      camera_(camera),
      shiftCalculator_(shiftCalculator),
      goal_(std::move(goal)),
      initialHorizontalShift_(goal_->value_or(camera.HorizontalShift())),
      firstTimeSnap_(mode == ShiftCameraAnimatorMode::Snap),
      olderRectangles_(rectangleRegistry.Rectangles()) {
    connections_.push_back(
        rectangleRegistry.RectanglesChanged.Connect([this] { RectanglesChanged(); }));
    connections_.push_back(rectangleRegistry.RectangleTransformChanged.Connect(
        [this](CustomizationCameraRectangle& rectangle) {
            // Rectangles that were enabled before this animator was made don't move the picture.
            if (!std::ranges::count(olderRectangles_, &rectangle))
                fiber_.Start(AnimateShift(rectangle));
        }));
}

void ShiftCameraAnimator::RectanglesChanged() {
    const auto& there = rectangleRegistry_.Rectangles();
    // One that is disabled and enabled again counts as new from then on.
    std::erase_if(olderRectangles_,
                  [&](const auto* one) { return !std::ranges::count(there, one); });
    if (!there.empty()) return;
    if (mode_ == ShiftCameraAnimatorMode::Smooth) return fiber_.Start(StopAnimation());
    fiber_.Terminate();
    camera_.SetHorizontalShift(initialHorizontalShift_);
}

// Moves the picture once the view's layout has settled.
Routine ShiftCameraAnimator::AnimateShift(Ref<CustomizationCameraRectangle> rectangle) {
    co_yield FiberHelper::WaitForFrames(firstTimeSnap_ ? 3 : 1);
    if (!rectangle) co_return;
    const std::optional<float> target = shiftCalculator_.CalculateHorizontalShift(*rectangle);
    // Not in a view: firstTimeSnap_ keeps its value, so a first jump is still to come.
    if (!target) co_return;
    if (std::exchange(firstTimeSnap_, false))
        camera_.SetHorizontalShift(*target);
    else
        co_yield Slide(*target);
}

Routine ShiftCameraAnimator::Slide(float target) {
    const float start = camera_.HorizontalShift();
    *goal_ = target;
    // Copies the shared pointer instead of using this, so it works without the animator.
    co_yield OnExit([goal = goal_] { goal->reset(); });
    co_yield FiberAnimation::Animate(ANIMATION_DURATION, Curve::EaseInOut(0, 0, 1, 1),
                                     [this, start, target](float t) {
                                         camera_.SetHorizontalShift(LerpNoClamp(start, target, t));
                                     });
}

void ShiftCameraAnimator::Release() {
    // The constructor makes two connections, so an empty list means that Release has already run.
    if (connections_.empty()) return;
    connections_.clear();
    fiber_.Terminate();
    camera_.SetHorizontalShift(initialHorizontalShift_);
}

Routine ShiftCameraAnimator::AnimatedRelease() {
    // The caller runs this routine, so the animator's own fiber has to stop, or both would set the
    // shift.
    fiber_.Terminate();
    co_yield StopAnimation();
    Release();
}
