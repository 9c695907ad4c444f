// What is held on a board, and by whom. When a board is stable, nobody holds anything: this is how
// effects are found that never end.
#pragma once
#include <string>

class IGameBoard;

std::string Held(IGameBoard& board);  // a line for each, empty when there is none
