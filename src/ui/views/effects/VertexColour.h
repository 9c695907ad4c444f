// The colour of a corner as mesh modifiers see it: a byte each of red, green, blue and alpha, red
// the lowest.
#pragma once
#include "foundation/values/colour.h"

namespace VertexColour {
std::uint32_t From(Colour colour);
std::uint32_t WithAlpha(std::uint32_t colour, float alpha);  // from 0 to 1
constexpr int Byte(std::uint32_t colour, int channel) { return int(colour >> 8 * channel & 255); }
}  // namespace VertexColour
