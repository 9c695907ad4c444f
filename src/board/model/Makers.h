// What this room gives to a board: its classes by their names, and its systems.
#pragma once
#include "BoardParts.h"

void RegisterBoardModel();

std::unique_ptr<ISystem> MakeAttackSystem(BoardParts& parts);
