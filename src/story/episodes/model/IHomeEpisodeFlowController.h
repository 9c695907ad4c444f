// Plays the current episode's scene behind the main screen.
#pragma once
#include "foundation/fibers/routine.h"

struct IHomeEpisodeFlowController {
    virtual ~IHomeEpisodeFlowController() = default;
    virtual Routine RunHomeFlow() = 0;  // ends when the place is ready
};
