// Takes scenes of the story back to where they were.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>

struct ICutsceneLocationSwitcher {
    virtual ~ICutsceneLocationSwitcher() = default;
    // Within the current episode, and without a transition. An id that it lacks changes nothing.
    virtual Routine SwitchLocation(std::string locationId) = 0;
    virtual std::string CurrentLocation() const = 0;  // empty before the first one
};
