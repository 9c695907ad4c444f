// What this room gives to a board: its classes by their names, and its systems.
#pragma once
#include "board/model/BoardParts.h"

void RegisterBoardPower();
std::unique_ptr<ISystem> MakeRocketHeadUtility(BoardParts& parts);
std::unique_ptr<ISystem> MakeSeekerSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakeActivePowerPiecesSystem(BoardParts& parts);
std::unique_ptr<ISystem> MakePowerPieceUtility(BoardParts& parts);
std::unique_ptr<ISystem> MakePowerPieceContainerSystem(BoardParts& parts);
