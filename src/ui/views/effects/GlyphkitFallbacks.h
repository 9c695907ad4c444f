// Letters that the game's own fonts lack are taken from those of the device.
#pragma once
#include "foundation/fibers/routine.h"

namespace GlyphkitFallbacks {
Routine Init();  // once, while the game loads
}
