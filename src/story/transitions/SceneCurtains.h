// What covers the screen while a scene takes the place of what was there before, and gives it back.
// Scenes say so with their first and their last curtain.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>

class Cutscene;
struct ITransitionController;

// A scene that begins by lifting a curtain gets one.
Routine ShowOpeningTransition(ITransitionController* transitions,
                              std::shared_ptr<Cutscene> cutscene);
Routine RemoveClosingTransition(ITransitionController* transitions,
                                std::shared_ptr<Cutscene> cutscene);
