// The screen changes hands at once.
#pragma once
#include "full_screen.h"

struct FullScreenInstantTransition : IFullScreenTransition {
    Routine TransitionOut() override { co_return; }
    Routine TransitionIn() override { co_return; }
    void FullyOut() override {}
};
