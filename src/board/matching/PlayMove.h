// All moves are made through this, whether by a player, a recording or a command.
#pragma once
#include "FormationChecking.h"
#include "IBoardInput.h"

class BoardInput;

// Blocked input and the whitelist only stop players.
enum class MoveSource { Player, Recording };

enum class MoveResult {
    Tapped,
    Swapped,
    Combined,  // two power pieces
    NoMatch,   // the swap would match nothing
    Refused
};

// How two cells would be swapped. Invalid unless they're next to each other. Views call this before
// they animate a swap.
SwapType ClassifyMove(const Cells& cells, const SwapInputInfo& move);

// Makes the move if it's possible. Raises InvalidSwap if a player swaps two pieces and nothing
// matches.
MoveResult PlayMove(BoardInput& input, const SwapInputInfo& move, MoveSource by);

// Explains why a player's move has just been refused or would match nothing.
std::string_view ExplainRefusedMove(const BoardInput& input, const SwapInputInfo& move,
                                    MoveResult end);
