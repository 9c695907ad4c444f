// What this room gives to a board: its classes by their names, and its system.
#pragma once
#include "board/model/BoardParts.h"

void RegisterBoardCombos();
std::unique_ptr<ISystem> MakePowerComboSystem(BoardParts& parts);
