// The systems that this room gives to a board.
#pragma once
#include "board/systems/BoardParts.h"

struct IDynamicDifficultyAdjustmentFactory;

// What adjusts the spawners of a board, whatever their kind.
IDynamicDifficultyAdjustmentFactory& GetDifficultyFactory(const BoardParts& parts);

std::unique_ptr<ISystem> MakeTopSpawnerSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakePiecesReplacerSystem(BoardParts& parts);
