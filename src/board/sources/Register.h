// The systems that this room adds to a board.
#pragma once
#include "board/systems/BoardParts.h"

std::unique_ptr<ISystem> MakeDropCollectorSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakeDropperContainerSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakeLimitedCollectorSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakeHardLimitedCollectorSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakeLauncherSystem(BoardParts& parts);
