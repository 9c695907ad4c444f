// What this room gives to a board: its settings, and its systems.
#pragma once
#include "board/model/BoardParts.h"

void RegisterBoardHints();

std::unique_ptr<ISystem> MakeHintSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakeShuffleSystem(BoardParts& parts);
