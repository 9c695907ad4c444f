// Lists what is held on a board, and by whom. On a stable board, nothing should be held, so this
// finds effects that never end.
#pragma once
#include <string>

class IGameBoard;

std::string ListHeldPieces(IGameBoard& board);  // one line each; empty if nothing is held
