// The systems that this room adds to a board.
#pragma once
#include "board/systems/BoardParts.h"

std::unique_ptr<ISystem> MakeRocketHeadUtility(BoardParts& parts);
std::unique_ptr<ISystem> MakeActivePowerPiecesSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakePowerPieceUtility(BoardParts& parts);
std::unique_ptr<ISystem> MakePowerPieceContainerSystem(BoardParts& parts);
