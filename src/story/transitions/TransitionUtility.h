#pragma once
#include "foundation/fibers/routine.h"

struct ITransitionController;

namespace TransitionUtility {
// Waits this many seconds for transitions to begin, and then until they're over, but no more than 3
// seconds longer.
Routine WaitForAnyTransition(ITransitionController& transitionController, float wait);
}  // namespace TransitionUtility
