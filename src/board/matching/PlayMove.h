// The one door for moves: those of a player, of a recording, of a command.
#pragma once
#include "FormationChecking.h"
#include "IBoardInput.h"

class BoardInput;

enum class MoveBy { Player, Recording };  // gate and whitelist hold only the player back

enum class MoveEnd {
    Tapped,
    Swapped,
    Combined,  // two power pieces
    NoMatch,   // nothing would come of the swap
    Refused
};

// How two cells would be swapped; not at all, unless they lie side by side. Views ask it before
// they animate.
SwapType ClassifyMove(const Cells& cells, const SwapInputInfo& move);

// Tests the move, makes it, and tells the board's listeners when a player's doesn't count.
MoveEnd PlayMove(BoardInput& input, const SwapInputInfo& move, MoveBy by);

// For people, about a player's move that has just been refused or matched nothing.
std::string_view WhyNotPlayed(const BoardInput& input, const SwapInputInfo& move, MoveEnd end);
