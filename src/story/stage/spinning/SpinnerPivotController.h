// How one pivot turns: under a finger, by a button, on by itself, and back to where it belongs.
// Angles are degrees, speeds degrees a second.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/turn.h"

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
    float Rotation() const { return rotation_; }  // away from how it rests
    bool IsMoving() const { return !motion_.IsTerminated(); }
    bool IsRotating() const { return isRotating_; }  // by a button
    bool IsDragged() const { return isDragged_; }    // by a finger

    // A button that is held. A second one changes nothing.
    void StartRotation(float speed);
    void StopRotation();  // it runs out, and goes back two seconds later

    // A finger. Lengths are units of the canvas, so that all screens turn alike.
    void Down() { dragDistance_ = 0; }
    void Click();  // back at once, unless it was a drag
    void DragStarted(float speed, float unitsPerPixel);
    void DragEnded() { StopRotation(); }

    void SpinToFocus();
    void ResetAutoFocusTimer();           // two seconds from now on
    void SetRotation(float newRotation);  // at once; later it comes back to this one
    void Reset();                         // at once, as it was in the beginning

private:
    Routine Drag(float speed, float unitsPerPixel);
    Routine Rotate(float speed);
    Routine Halt();
    Routine TurnToFocus();
    Routine WaitForFocus();
    Routine LetHairFly();

    void UpdateRotation();
    void Show(const Turn& turn) const;
    void ShowHair() const;
    void SetIdle(bool shouldBeIdle);

    ISpinnerPivot& pivot_;
    ISpinnerPivotEvents& events_;
    Turn initialRotation_;
    float rotation_ = 0, speed_ = 0, focusRotation_ = 0, dragDistance_ = 0;
    float hairSpeed_ = 0;  // follows the speed
    bool isRotating_ = false, isDragged_ = false, isIdle_ = true;
    Fiber motion_, autoReset_, hair_;  // one motion at a time: the next one ends it
};
