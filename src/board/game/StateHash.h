// A hash of everything that decides how a game goes on. Two boards with the same hash are at the
// same point of the same game. Registering new classes doesn't change it.
#pragma once
#include <string>

class IGameBoard;

std::string StateHash(IGameBoard& board);
