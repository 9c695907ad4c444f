// Plays all that a canvas view has for its arrival and its leaving: each ViewAnimator and each
// IViewAnimation of its active nodes, side by side.
#pragma once
#include "foundation/fibers/routine.h"
#include "ui/views/stack/IView.h"

struct ICanvasViewAnimation {
    virtual ~ICanvasViewAnimation() = default;
    virtual Routine AnimateIn(Ref<IView> view) = 0;
    virtual Routine AnimateOut(Ref<IView> view) = 0;
};

// A component with routines of its own for this, anywhere in the view.
struct IViewAnimation {
    virtual ~IViewAnimation() = default;
    virtual Routine AnimateIn() = 0;
    virtual Routine AnimateOut() = 0;
};

struct IViewAnimationQuerying {
    virtual ~IViewAnimationQuerying() = default;
    // Written animations only: of arriving and leaving views, and of those that lose or regain the
    // focus.
    virtual bool AreAnimationsRunning() const = 0;
};
