// Plays the ViewFocusAnimators of a view when another one opens above it, and when that one closes.
#pragma once
#include "ui/views/stack/IView.h"

struct IViewFocusAnimatorController {
    virtual ~IViewFocusAnimatorController() = default;
    virtual void StartEnterAnimationsForView(IView& view) = 0;
    virtual void StartExitAnimationsForView(IView& view) = 0;
    // Skips these animations for the next view that opens, and for the next one that closes.
    virtual void DisableNextPushAndPop() = 0;
};
