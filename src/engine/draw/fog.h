// Hides what is far away in one colour, for all that stands in a place. Off, it costs nothing.
#pragma once
#include "foundation/values/colour.h"

struct Fog {
    bool isOn = false;
    Colour colour{0, 0, 0, 1};  // half transparent, it tints instead
    // Distances from the camera: nothing is hidden up to the first, all of it from the last on.
    float start = 0, end = 300;
};

// Seen by all cameras that stand in it, see Camera::standsInFog.
inline Fog sceneFog;
