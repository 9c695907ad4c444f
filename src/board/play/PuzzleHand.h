// A hand on the puzzles of a board, for commands and files of moves. It presses, moves and lets go
// as a player does, one step before each tick.
#pragma once
#include "board/model/Coord.h"
#include "foundation/fibers/routine.h"

#include <expected>
#include <string>

class GameBoard;

namespace PuzzleHand {
// The error is a sentence: what isn't there can't be turned.
std::expected<Routine, std::string> Turn(GameBoard& board, Coord at, float degrees);
std::expected<Routine, std::string> Pull(GameBoard& board, Coord at, int pin);  // from 1
}  // namespace PuzzleHand
