// Finds a move for a player who may only touch certain cells.
#pragma once
#include "board/matching/IBoardInput.h"

#include <optional>
#include <vector>

class IGameBoard;

// The first swap that would have an effect, in the order of the cells. If there is none, the first
// possible tap, unless the list has several cells. An empty list allows all cells.
std::optional<SwapInputInfo> FindAllowedMove(IGameBoard& board, const std::vector<Coord>& allowed);
