#pragma once
#include "foundation/fibers/routine.h"

struct ITransitionController;

namespace TransitionUtility {
// Gives transitions so long to begin, and goes on when they are over: 3 seconds later at the
// latest.
Routine WaitForAnyTransition(ITransitionController& transitionController, float wait);
}  // namespace TransitionUtility
