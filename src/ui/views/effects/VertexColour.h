// The colour of a vertex in the format that mesh modifiers use: one byte each for red (the lowest),
// green, blue and alpha.
#pragma once
#include "foundation/values/colour.h"

namespace VertexColour {
std::uint32_t From(Colour colour);
std::uint32_t WithAlpha(std::uint32_t colour, float alpha);  // alpha from 0 to 1
constexpr int Byte(std::uint32_t colour, int channel) { return int(colour >> 8 * channel & 255); }
}  // namespace VertexColour
