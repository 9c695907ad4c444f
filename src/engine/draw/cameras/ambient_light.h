#pragma once
#include "foundation/values/colour.h"

// Tints the shade under all lights. White, unless something changes it for a while.
inline Colour ambientLight;
