#include "SpinnerPivotController.h"

#include "ISpinnerPivot.h"
#include "engine/input/input.h"
#include "engine/models/model.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr float speedLeftAfterOneSecond = 0.046069764f;  // 95 % after each of 60 frames
constexpr float minSpeed = 10, maxClickDistance = 20, secondsToFocus = 0.5f, secondsUntilFocus = 2;

Quaternion RotationAboutY(float degrees) { return Quaternion::FromAngles({0, degrees, 0}); }
float WrapDegrees(float degrees) { return degrees - 360 * std::floor(degrees / 360); }
}  // namespace

SpinnerPivotController::SpinnerPivotController(ISpinnerPivot& pivot, ISpinnerPivotEvents& events)
    : pivot_(pivot), events_(events) {
    if (const Node* const node = pivot.Transform()) initialRotation_ = node->rotation;
}

// ---------------------------------------------------------------- turning
void SpinnerPivotController::Show(const Quaternion& turn) const {
    if (Node* const node = pivot_.Transform()) node->rotation = turn;
}

void SpinnerPivotController::UpdateRotation() {
    speed_ *= std::pow(speedLeftAfterOneSecond, frameClock.step);
    rotation_ += speed_ * frameClock.step;
    Show(initialRotation_ * RotationAboutY(rotation_));
}

void SpinnerPivotController::DragStarted(float speed, float unitsPerPixel) {
    SetIdle(false);
    autoReset_.Terminate();
    motion_.Start(Drag(speed, unitsPerPixel));
}

Routine SpinnerPivotController::Drag(float speed, float unitsPerPixel) {
    isDragged_ = true;
    co_yield OnExit([this] { isDragged_ = false; });
    dragDistance_ = 0;
    for (float last = input.pointer.x;; co_yield NextStep) {
        const float moved =
            (input.pointer.x - std::exchange(last, input.pointer.x)) * unitsPerPixel;
        dragDistance_ += std::abs(moved);
        speed_ -= 60 * moved * speed;
        UpdateRotation();
    }
}

void SpinnerPivotController::StartRotation(float speed) {
    if (isRotating_) return;
    autoReset_.Terminate();
    SetIdle(false);
    motion_.Start(Rotate(speed));
}

Routine SpinnerPivotController::Rotate(float speed) {
    isRotating_ = true;
    co_yield OnExit([this] { isRotating_ = false; });
    for (;; co_yield NextStep) {
        speed_ += speed * frameClock.step;
        UpdateRotation();
    }
}

void SpinnerPivotController::StopRotation() {
    motion_.Start(SlowDown());
    ResetAutoFocusTimer();
}

Routine SpinnerPivotController::SlowDown() {
    do {
        co_yield NextStep;
        UpdateRotation();
    } while (std::abs(speed_) >= minSpeed);
    speed_ = 0;
    SetIdle(true);
}

// ---------------------------------------------------------------- turning back
void SpinnerPivotController::Click() {
    if (dragDistance_ < maxClickDistance) SpinToFocus();
}

void SpinnerPivotController::SpinToFocus() {
    autoReset_.Terminate();
    motion_.Start(TurnToFocus());
}

void SpinnerPivotController::ResetAutoFocusTimer() { autoReset_.Start(WaitForFocus()); }

Routine SpinnerPivotController::WaitForFocus() {
    co_yield Fiber::Wait(secondsUntilFocus);
    motion_.Start(TurnToFocus());
}

// Keeps rotation_ up to date, so that nothing jumps if the player turns it again meanwhile.
Routine SpinnerPivotController::TurnToFocus() {
    const Node* const node = pivot_.Transform();
    const Quaternion start = node ? node->rotation : initialRotation_;
    const Quaternion end = initialRotation_ * RotationAboutY(focusRotation_);
    co_yield FiberAnimation::Animate(
        secondsToFocus, Curve::EaseInOut(0, 0, 1, 1), [this, start, end](float part) {
            const Quaternion turn = Slerp(start, end, part);
            Show(turn);
            rotation_ = WrapDegrees((initialRotation_.Inverse() * turn).Angles().y);
        });
    speed_ = 0;
    SetIdle(true);
}

void SpinnerPivotController::SetRotation(float newRotation) {
    Reset();
    rotation_ = newRotation;
    UpdateRotation();
    focusRotation_ = newRotation;
}

void SpinnerPivotController::Reset() {
    Show(initialRotation_);
    focusRotation_ = rotation_ = speed_ = 0;
    motion_.Terminate();
    autoReset_.Terminate();
    hairSpeed_ = 0;
    ApplyHairSpeed();
}

// ---------------------------------------------------------------- events and hair
void SpinnerPivotController::SetIdle(bool shouldBeIdle) {
    if (shouldBeIdle == isIdle_) return;
    isIdle_ = shouldBeIdle;
    if (hair_.IsTerminated()) hair_.Start(AnimateHair());
    (isIdle_ ? events_.SpinningEnded : events_.SpinningStarted).Raise(pivot_);
}

// The hair keeps flying for a moment after its owner has stopped.
Routine SpinnerPivotController::AnimateHair() {
    constexpr float still = 1;
    for (; !isIdle_ || hairSpeed_ > still; co_yield NextStep) {
        const float rate = hairSpeed_ > speed_ ? 3 : 2;
        const float share = std::min(rate * frameClock.step, 1.0f);
        hairSpeed_ += (std::abs(speed_) - hairSpeed_) * share;
        ApplyHairSpeed();
    }
    hairSpeed_ = 0;
    ApplyHairSpeed();
}

// Only affects this person's model, because others nearby aren't turned.
void SpinnerPivotController::ApplyHairSpeed() const {
    const Node* const node = pivot_.Transform();
    Model* const model = node ? node->FindAbove<Model>(Search::All) : nullptr;
    if (model && (hairSpeed_ > 0 || model->material))
        model->OwnMaterial().Set(Model::turningSpeed, hairSpeed_);
}
