// Helpers for playing the moves that the board suggests.
#pragma once
#include "board/BoardFrom.h"
#include "board/hints/IHintSystem.h"
#include "board/matching/PlayMove.h"

// A goal that is never reached, so the game goes on.
inline const std::vector<LevelGoal> openGoal = {{"stone", 1}};

inline const RecycledList<Hint>& HintsOf(GameBoard& board) {
    return board.GetSystem<IHintSystem>()->FoundHints();
}

// Ticks until the board suggests a move. Returns false if it doesn't within this many ticks.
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
    const MoveResult end =
        PlayMove(board.Input(), MoveOf(HintsOf(board).front()), MoveSource::Player);
    return end != MoveResult::Refused && end != MoveResult::NoMatch;
}
