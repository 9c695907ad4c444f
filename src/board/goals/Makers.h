// What this room gives to a board: its systems.
#pragma once
#include "board/model/BoardParts.h"

std::unique_ptr<ISystem> MakeGoalsTracker(BoardParts& parts);
