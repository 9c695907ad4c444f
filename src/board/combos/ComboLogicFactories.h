// The factories of the combos in PowerComboSystem's table. When a board is made, each is called
// once for every pair it serves. It returns a function that makes a new logic for each combo.
#pragma once
#include "IComboLogic.h"

class IGameBoard;

ComboLogicFactory RocketToRocketFactory(IGameBoard& board);
ComboLogicFactory BombToBombFactory(IGameBoard& board);
ComboLogicFactory BombToRocketFactory(IGameBoard& board);
ComboLogicFactory MagicToMagicFactory(IGameBoard& board);
ComboLogicFactory MagicToRocketFactory(IGameBoard& board);
ComboLogicFactory MagicToBombFactory(IGameBoard& board);
ComboLogicFactory MagicToSeekerFactory(IGameBoard& board);
ComboLogicFactory SeekerToAnyFactory(IGameBoard& board);
ComboLogicFactory SeekerToSeekerFactory(IGameBoard& board);
