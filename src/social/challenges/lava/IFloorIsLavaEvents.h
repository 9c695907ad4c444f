// Whether the player is in the jam's field now, for those who choose by it.
#pragma once
#include "foundation/events/event.h"

struct IFloorIsLavaEvents {
    virtual ~IFloorIsLavaEvents() = default;
    Event<bool> FloorIsLavaFinished;  // false: a sprint has begun
};
