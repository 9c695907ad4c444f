// Somebody who plays what the board suggests.
#pragma once
#include "board/BoardFrom.h"
#include "board/hints/IHintSystem.h"
#include "board/matching/PlayMove.h"

// Nobody reaches it, so the game goes on.
inline const std::vector<LevelGoal> openGoal = {{"stone", 1}};

inline const RecycledList<Hint>& HintsOf(GameBoard& board) {
    return board.GetSystem<IHintSystem>()->FoundHints();
}

// Ticks until the board suggests something; false when that never comes.
inline bool WaitForHints(GameBoard& board, int mostTicks = 2000) {
    for (int ticks = 0; ticks < mostTicks; ++ticks) {
        TickOnce(board);
        if (!HintsOf(board).empty()) return true;
    }
    return false;
}

inline SwapInputInfo MoveOf(const Hint& hint) {
    return {hint.Location(), hint.moveToTarget, !hint.formation.empty()};
}

inline bool PlayFirstHint(GameBoard& board) {
    const MoveEnd end = PlayMove(board.Input(), MoveOf(HintsOf(board).front()), MoveBy::Player);
    return end != MoveEnd::Refused && end != MoveEnd::NoMatch;
}
