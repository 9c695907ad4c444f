// Takes letters that the game's own fonts lack from the device's fonts.
#pragma once
#include "foundation/fibers/routine.h"

namespace GlyphkitFallbacks {
Routine Init();  // call this once, while the game loads
}
