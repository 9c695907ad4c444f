// Turns one pivot: with a finger or a button, then on by itself, and back to where it should look.
// Angles are in degrees, speeds in degrees a second.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/quaternion.h"

struct ISpinnerPivot;

struct ISpinnerPivotEvents {
    virtual ~ISpinnerPivotEvents() = default;
    Event<ISpinnerPivot&> SpinningStarted, SpinningEnded;
};

class SpinnerPivotController {
public:
    SpinnerPivotController(ISpinnerPivot& pivot, ISpinnerPivotEvents& events);
    ~SpinnerPivotController() { Reset(); }

    ISpinnerPivot& Pivot() const { return pivot_; }
    float Rotation() const { return rotation_; }  // relative to its initial direction
    bool IsMoving() const { return !motion_.IsTerminated(); }
    bool IsRotating() const { return isRotating_; }  // by a button
    bool IsDragged() const { return isDragged_; }    // by a finger

    // For a button that is held. A second call changes nothing.
    void StartRotation(float speed);
    void StopRotation();  // slows down, and turns back two seconds later

    // For a finger. Lengths are in units of the canvas, so that it's the same on all screens.
    void Down() { dragDistance_ = 0; }
    void Click();  // turns back at once, unless it was a drag
    void DragStarted(float speed, float unitsPerPixel);
    void DragEnded() { StopRotation(); }

    void SpinToFocus();
    void ResetAutoFocusTimer();           // starts the two seconds again
    void SetRotation(float newRotation);  // at once; it will also turn back to this
    void Reset();                         // back to the initial direction, at once

private:
    Routine Drag(float speed, float unitsPerPixel);
    Routine Rotate(float speed);
    Routine SlowDown();
    Routine TurnToFocus();
    Routine WaitForFocus();
    Routine AnimateHair();

    void UpdateRotation();
    void Show(const Quaternion& turn) const;
    void ApplyHairSpeed() const;
    void SetIdle(bool shouldBeIdle);

    ISpinnerPivot& pivot_;
    ISpinnerPivotEvents& events_;
    Quaternion initialRotation_;
    float rotation_ = 0, speed_ = 0, focusRotation_ = 0, dragDistance_ = 0;
    float hairSpeed_ = 0;  // follows speed_ with a delay
    bool isRotating_ = false, isDragged_ = false, isIdle_ = true;
    Fiber motion_, autoReset_, hair_;  // a new motion ends the last one
};
