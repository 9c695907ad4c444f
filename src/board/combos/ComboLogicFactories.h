// The factories of the combos in PowerComboSystem's table. When a board is made, each is called
// once for every pair it serves. It returns a function that makes a new logic for each combo.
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
