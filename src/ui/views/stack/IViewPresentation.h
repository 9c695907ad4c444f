// Shows and closes views for callers without a fiber of their own.
#pragma once
#include "IView.h"
#include "foundation/fibers/routine.h"

// Showing and closing take their first step before the call returns, so the caller gets exceptions
// from it. A view may be closed while it's still opening, even by its own code.
struct IViewPresentation {
    virtual ~IViewPresentation() = default;
    virtual void ShowView(IView& view) = 0;
    virtual void CloseAndDestroyView(IView& view, Animate animate) = 0;
    virtual Routine WaitForAnimatingViews() = 0;
};
