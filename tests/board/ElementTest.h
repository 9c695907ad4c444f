// Boards with blockers, and attacks on them.
//   const Board board = Quiet({"12", "", "1 = honey", "2 = lamp"});
//   EXPECT_EQ(AfterAttack(board, {1, 0}), "12\n\n1 = honey\n2 = lamp*1");
#pragma once
#include "board/PowerTest.h"
#include "board/goals/IGoalsTracker.h"

// A board that doesn't shuffle its pieces when there are no moves.
inline Board Quiet(std::initializer_list<std::string_view> lines, BoardOptions options = {}) {
    options.params.enableHintAndShuffleSystem = false;
    return BoardFrom(lines, options);
}

inline std::string Settled(GameBoard& board) {
    ExpectToSettle(board);
    return PictureOf(board);
}

inline void Attack(GameBoard& board, Coord at, HitType type = HitType::Power,
                   MatchColors colour = MatchColors::None) {
    board.Attacking().CreateAttackScope(colour).AttackCell(at, type);
}

inline std::string AfterAttack(GameBoard& board, Coord at, HitType type = HitType::Power,
                               MatchColors colour = MatchColors::None) {
    Attack(board, at, type, colour);
    return Settled(board);
}
