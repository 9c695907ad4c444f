// The systems that this room adds to a board.
#pragma once
#include "board/systems/BoardParts.h"

std::unique_ptr<ISystem> MakeMagicSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakeMagicColorPickerSystem(BoardParts& parts);
