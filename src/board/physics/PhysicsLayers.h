// Where things lie in the physics of a board, so that questions find only what they are about.
#pragma once
#include <cstdint>

namespace PhysicsLayers {
inline constexpr std::uint16_t cells = 1, drops = 2, puzzles = 4;
}
