#pragma once
#include "foundation/values/colour.h"

// Tints the shade of every Light. White, unless something changes it for a while.
inline Colour ambientLight;
