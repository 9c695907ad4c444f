// Covers the screen before a scene begins, and uncovers it afterwards, with the types of the first
// and the last transition in the scene. Does nothing for scenes without transitions.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>

class Cutscene;
struct ITransitionController;

// If the scene hides a transition before it shows one, this shows the transition that it hides,
// unless the screen is already covered.
Routine ShowOpeningTransition(ITransitionController* transitions,
                              std::shared_ptr<Cutscene> cutscene);
Routine RemoveClosingTransition(ITransitionController* transitions,
                                std::shared_ptr<Cutscene> cutscene);
