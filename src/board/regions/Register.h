// The systems that this room adds to a board. The last three are for scrolling levels.
#pragma once
#include "board/systems/BoardParts.h"

std::unique_ptr<ISystem> MakeLevelRegionSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakeUnlockableAreasSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakeLevelUnboxingSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakeScrollingBoardGravitySystem(BoardParts& parts);
std::unique_ptr<ISystem> MakeScrollingBoardSpawnSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakeScrollingBoardSystem(BoardParts& parts);
