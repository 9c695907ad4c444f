// Plays everything that a canvas view has for opening and closing: all ViewAnimators and
// IViewAnimations on its active nodes, at the same time.
#pragma once
#include "foundation/fibers/routine.h"
#include "ui/views/stack/IView.h"

struct ICanvasViewAnimation {
    virtual ~ICanvasViewAnimation() = default;
    virtual Routine AnimateIn(Ref<IView> view) = 0;
    virtual Routine AnimateOut(Ref<IView> view) = 0;
};

// For components that animate opening and closing in code. They can be anywhere in the view.
struct IViewAnimation {
    virtual ~IViewAnimation() = default;
    virtual Routine AnimateIn() = 0;
    virtual Routine AnimateOut() = 0;
};

struct IViewAnimationQuerying {
    virtual ~IViewAnimationQuerying() = default;
    // Only covers animations from templates: of views that open or close, and of views that lose or
    // regain the focus.
    virtual bool AreAnimationsRunning() const = 0;
};
