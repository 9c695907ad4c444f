// What this room gives to a board: its classes by their names, and its systems.
#pragma once
#include "board/model/BoardParts.h"

void RegisterBoardMatching();

std::unique_ptr<ISystem> MakeMovesTracker(BoardParts& parts);
std::unique_ptr<ISystem> MakeMatchingSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakeRandomMatchColorsAssignmentSystem(BoardParts& parts);
