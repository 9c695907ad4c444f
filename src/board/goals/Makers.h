// What this room gives to a board: its classes by their names, and its systems.
#pragma once
#include "board/model/BoardParts.h"

void RegisterBoardGoals();

std::unique_ptr<ISystem> MakeGoalsTracker(BoardParts& parts);
