/*
 * Packs colours into vertex format and swaps their alpha byte.
 */
#include "VertexColour.h"

#include <algorithm>
#include <cmath>

std::uint32_t VertexColour::From(Colour colour) {
    std::uint32_t packed = 0;
    // Alpha goes first, so the later shifts push it into the highest byte.
    for (const float part : {colour.a, colour.b, colour.g, colour.r})
        packed = packed << 8 | std::uint32_t(std::nearbyint(std::clamp(part, 0.0f, 1.0f) * 255));
    return packed;
}

std::uint32_t VertexColour::WithAlpha(std::uint32_t colour, float alpha) {
    return (colour & 0xFFFFFF) | std::uint32_t(std::clamp(alpha, 0.0f, 1.0f) * 255) << 24;
}
