// The combos of the table. Each of these is called once for each of its pairs, when the board is
// made, and gives what makes a logic for each combo.
#pragma once
#include "IComboLogic.h"

class IGameBoard;

ComboLogicMaker RocketToRocketFactory(IGameBoard& board);
ComboLogicMaker BombToBombFactory(IGameBoard& board);
ComboLogicMaker BombToRocketFactory(IGameBoard& board);
ComboLogicMaker MagicToMagicFactory(IGameBoard& board);
ComboLogicMaker MagicToRocketFactory(IGameBoard& board);
ComboLogicMaker MagicToBombFactory(IGameBoard& board);
ComboLogicMaker MagicToSeekerFactory(IGameBoard& board);
ComboLogicMaker SeekerToAnyFactory(IGameBoard& board);
ComboLogicMaker SeekerToSeekerFactory(IGameBoard& board);
