// Whether a player who may only touch some cells can make a move.
#pragma once
#include "board/matching/IBoardInput.h"

#include <optional>
#include <vector>

class IGameBoard;

// The first one that would count, in the order of the cells; all cells are allowed when there are
// none.
std::optional<SwapInputInfo> FindAllowedMove(IGameBoard& board, const std::vector<Coord>& allowed);
