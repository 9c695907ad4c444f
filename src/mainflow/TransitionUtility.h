#pragma once
#include "foundation/fibers/routine.h"

struct ITransitionController;

namespace TransitionUtility {
// Waits for some seconds, and then for whatever still covers the screen, but not for ever.
Routine WaitForAnyTransition(const ITransitionController& transitionController, float wait);
}  // namespace TransitionUtility
