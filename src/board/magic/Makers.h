// What this room gives to a board: magics, and the systems that they share.
#pragma once
#include "board/model/BoardParts.h"

void RegisterBoardMagic();
std::unique_ptr<ISystem> MakeMagicSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakeMagicColorPickerSystem(BoardParts& parts);
