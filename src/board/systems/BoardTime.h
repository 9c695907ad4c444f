// The board's clock. It advances by one fixed step per tick.
#pragma once
#include "foundation/fibers/routine.h"

struct BoardTime {
    static float DeltaTime();  // seconds

    static Routine Wait(float seconds);

    // Calls back once a tick with the share of the time that has passed: 0 first, never 1.
    static Routine DoUntilSeconds(float seconds, std::function<void(float)> callback);
};
