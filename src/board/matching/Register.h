// The systems that this room adds to a board.
#pragma once
#include "board/systems/BoardParts.h"

std::unique_ptr<ISystem> MakeMovesTracker(BoardParts& parts);
std::unique_ptr<ISystem> MakeMatchingSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakeRandomMatchColorsAssignmentSystem(BoardParts& parts);
