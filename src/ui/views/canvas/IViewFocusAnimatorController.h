// Views may step back while another one is above them, and come forward again. Their
// ViewFocusAnimators say how.
#pragma once
#include "ui/views/stack/IView.h"

struct IViewFocusAnimatorController {
    virtual ~IViewFocusAnimatorController() = default;
    virtual void StartEnterAnimationsForView(IView& view) = 0;
    virtual void StartExitAnimationsForView(IView& view) = 0;
    // The next view to come and the next one to go, whichever they are, move nothing below them.
    virtual void DisableNextPushAndPop() = 0;
};
