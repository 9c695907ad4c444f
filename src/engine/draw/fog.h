// Fades distant things into one colour. Costs nothing while it's off.
#pragma once
#include "foundation/values/colour.h"

struct Fog {
    bool isOn = false;
    Colour colour{0, 0, 0, 1};  // a half-transparent one only tints
    // Distances from the camera: nothing is hidden before the start, everything after the end.
    float start = 0, end = 300;
};

// Cameras with seesFog see this fog.
inline Fog sceneFog;
