// The lower left corner of the screen in the window, in pixels. The window may also have panels
// next to the screen. All other places on the screen are relative to this corner.
#pragma once
#include "foundation/values/vector.h"

inline Vector2 screenOrigin;

// The size of the screen in pixels, without panels. Set in both back ends.
inline Vector2 screenSize{1080, 1920};
