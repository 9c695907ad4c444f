// Where the story is, by the ids of places, for whoever leads it there and back.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>

struct ICutsceneLocationSwitcher {
    virtual ~ICutsceneLocationSwitcher() = default;
    virtual std::string CurrentLocation() const = 0;             // empty before the first one
    virtual Routine SwitchLocation(std::string locationId) = 0;  // without a curtain
};
