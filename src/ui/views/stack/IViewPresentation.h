// Shows and closes views for callers without a fiber of their own.
#pragma once
#include "IView.h"
#include "foundation/fibers/routine.h"

// The first step of a show or a close has been done when the call returns, and its errors reach the
// caller. A view may be closed while it arrives, also by itself.
struct IViewPresentation {
    virtual ~IViewPresentation() = default;
    virtual void ShowView(IView& view) = 0;
    virtual void CloseAndDestroyView(IView& view, Animate animate) = 0;
    virtual Routine WaitForAnimatingViews() = 0;
};
