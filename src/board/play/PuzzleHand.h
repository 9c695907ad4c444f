// Plays the puzzles of a board for commands and move files. Presses, drags and releases as a player
// does, one step before each tick.
#pragma once
#include "board/model/Coord.h"
#include "foundation/fibers/routine.h"

#include <expected>
#include <string>

class GameBoard;

namespace PuzzleHand {
// An error is the reason, such as "there is no drum at 3 4".
std::expected<Routine, std::string> Turn(GameBoard& board, Coord at, float degrees);
std::expected<Routine, std::string> Pull(GameBoard& board, Coord at, int pin);  // pins count from 1
}  // namespace PuzzleHand
