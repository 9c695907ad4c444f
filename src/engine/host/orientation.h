// How the screen is held. For a window, this depends on its shape.
#pragma once
#include "facts.h"

enum class ScreenOrientation {
    Portrait = 1,
    PortraitUpsideDown = 2,
    LandscapeLeft = 3,
    LandscapeRight = 4
};

inline ScreenOrientation GetOrientation() {
    return hostFacts.width > hostFacts.height ? ScreenOrientation::LandscapeLeft
                                              : ScreenOrientation::Portrait;
}
