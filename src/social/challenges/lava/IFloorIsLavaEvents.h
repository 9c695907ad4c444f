// Reports to other modules whether the player is in a sprint of the jam challenge.
#pragma once
#include "foundation/events/event.h"

struct IFloorIsLavaEvents {
    virtual ~IFloorIsLavaEvents() = default;
    Event<bool> FloorIsLavaFinished;  // false: a sprint has started
};
