// The systems that this room adds to a board.
#pragma once
#include "board/systems/BoardParts.h"

std::unique_ptr<ISystem> MakeHintSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakeShuffleSystem(BoardParts& parts);
