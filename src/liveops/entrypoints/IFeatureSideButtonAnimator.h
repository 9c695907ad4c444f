// Side buttons can play an animation when the player comes back to the main screen. All of them
// play at the same time.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

struct IFeatureSideButtonAnimator {
    enum class Column { Left, Right };

    virtual ~IFeatureSideButtonAnimator() = default;
    virtual Column GetColumn() const = 0;
    virtual float GetVerticalPosition() const = 0;  // in world coordinates
    virtual bool HasAnimationsToPlay() const = 0;
    virtual Routine PlayAnimations() = 0;
    virtual void StopAnimations() = 0;  // may be called when none is playing
};

struct IFeatureSideButtonAnimatorRegistry {
    virtual ~IFeatureSideButtonAnimatorRegistry() = default;
    virtual void Register(IFeatureSideButtonAnimator& animator) = 0;  // its button must exist
    virtual void Unregister(IFeatureSideButtonAnimator& animator) = 0;
};

// Raised by the main screen, and by commands.
struct IFeatureSideButtonAnimatorEvents {
    virtual ~IFeatureSideButtonAnimatorEvents() = default;
    Event<> PrepareAnimations;    // lets the next Run play them
    Event<> InterruptAnimations;  // stops all animations at once
};

struct IFeatureSideButtonAnimationsInvoker {
    virtual ~IFeatureSideButtonAnimationsInvoker() = default;
    virtual Routine Run() = 0;  // does nothing without a new PrepareAnimations
};
