// Finds a move for a player who may only touch certain cells.
#pragma once
#include "board/matching/IBoardInput.h"

#include <optional>
#include <vector>

class IGameBoard;

// The first swap or tap that would have an effect, in the order of the cells. An empty list allows
// all cells.
std::optional<SwapInputInfo> FindAllowedMove(IGameBoard& board, const std::vector<Coord>& allowed);
