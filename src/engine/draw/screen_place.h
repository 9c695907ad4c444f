// Where the screen lies in the window, which also has room for panels: its lower left corner in
// pixels. All other places on the screen are counted from there.
#pragma once
#include "foundation/values/vector.h"

inline Vector2 screenPlace;

// The size of the window in pixels, in both back ends.
inline Vector2 screenSize{1080, 1920};
