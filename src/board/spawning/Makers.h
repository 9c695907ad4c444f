// What this room gives to a board: its settings and its systems.
#pragma once
#include "board/model/BoardParts.h"

void RegisterBoardSpawning();

std::unique_ptr<ISystem> MakeTopSpawnerSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakePiecesReplacerSystem(BoardParts& parts);
