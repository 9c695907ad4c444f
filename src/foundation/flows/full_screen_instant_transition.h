// Changes the owner of the screen at once, without an animation.
#pragma once
#include "full_screen.h"

struct FullScreenInstantTransition : IFullScreenTransition {
    Routine TransitionOut() override { co_return; }
    Routine TransitionIn() override { co_return; }
    void FullyOut() override {}
};
