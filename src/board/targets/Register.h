// The system that this room adds to a board.
#pragma once
#include "board/systems/BoardParts.h"

std::unique_ptr<ISystem> MakeSeekersTargetEvaluationSystem(BoardParts& parts);
