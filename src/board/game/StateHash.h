// All that decides how a board goes on, as one short text: two boards with the same one are at the
// same point of the same game. Newly registered classes don't change it.
#pragma once
#include <string>

class IGameBoard;

std::string StateHash(IGameBoard& board);
