// Returns a scene to its own place after it has played another scene.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>

struct ICutsceneLocationSwitcher {
    virtual ~ICutsceneLocationSwitcher() = default;
    // Accepts places of the current episode and shared ones, and ignores other ids. There is no
    // transition.
    virtual Routine SwitchLocation(std::string locationId) = 0;
    virtual std::string CurrentLocation() const = 0;  // empty before the first place
};
