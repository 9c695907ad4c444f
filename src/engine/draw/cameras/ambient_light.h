#pragma once
#include "foundation/values/colour.h"

// Tints the shade of all lights, for as long as somebody changes it.
inline Colour ambientLight;
