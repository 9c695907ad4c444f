// Side buttons that have something to tell do so when the main screen is back, all at once.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

struct IFeatureSideButtonAnimator {
    enum class Column { Left, Right };

    virtual ~IFeatureSideButtonAnimator() = default;
    virtual Column GetColumn() const = 0;
    virtual float GetVerticalPosition() const = 0;  // in the world
    virtual bool HasAnimationsToPlay() const = 0;
    virtual Routine PlayAnimations() = 0;
    virtual void StopAnimations() = 0;  // also of one that isn't playing
};

struct IFeatureSideButtonAnimatorRegistry {
    virtual ~IFeatureSideButtonAnimatorRegistry() = default;
    virtual void Register(IFeatureSideButtonAnimator& animator) = 0;  // for as long as its button
    virtual void Unregister(IFeatureSideButtonAnimator& animator) = 0;
};

// Raised by the main screen.
struct IFeatureSideButtonAnimatorEvents {
    virtual ~IFeatureSideButtonAnimatorEvents() = default;
    Event<> PrepareAnimations;    // they play in the next run
    Event<> InterruptAnimations;  // the screen is lost
};

struct IFeatureSideButtonAnimationsInvoker {
    virtual ~IFeatureSideButtonAnimationsInvoker() = default;
    virtual Routine Run() = 0;  // ends at once unless they were prepared
};
