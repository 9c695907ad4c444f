// The cells that the player can see: all, enabled or not, unless the board scrolls.
#pragma once
#include "board/model/Coord.h"

#include <vector>

class GameBoard;

std::vector<Coord> GetVisibleCells(GameBoard& gameBoard);
