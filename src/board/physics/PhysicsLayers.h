// Layers in the physics of a board, so that searches only find what they're looking for.
#pragma once
#include <cstdint>

namespace PhysicsLayers {
inline constexpr std::uint16_t cells = 1, drops = 2, puzzles = 4;
}
