// What goes on in the present episode's home while the main screen is shown.
#pragma once
#include "foundation/fibers/routine.h"

struct IHomeEpisodeFlowController {
    virtual ~IHomeEpisodeFlowController() = default;
    virtual Routine RunHomeFlow() = 0;  // begins it; ends when it stands
};
