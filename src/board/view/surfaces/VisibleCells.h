// Where the cells are that can be seen: all, enabled or not, unless the board scrolls.
#pragma once
#include "board/model/Coord.h"

#include <vector>

class GameBoard;

std::vector<Coord> GetVisibleCells(GameBoard& gameBoard);
