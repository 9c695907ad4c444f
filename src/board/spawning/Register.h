// The systems that this room adds to a board.
#pragma once
#include "board/systems/BoardParts.h"

struct IDynamicDifficultyAdjustmentFactory;

// For all kinds of spawner systems. If the board has no adjustment, this factory adjusts nothing.
IDynamicDifficultyAdjustmentFactory& GetDifficultyFactory(const BoardParts& parts);

std::unique_ptr<ISystem> MakeTopSpawnerSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakePiecesReplacerSystem(BoardParts& parts);
