// What this room gives to a board: its classes by their names, and its system.
#pragma once
#include "board/model/BoardParts.h"

void RegisterBoardTargets();
std::unique_ptr<ISystem> MakeSeekersTargetEvaluationSystem(BoardParts& parts);
