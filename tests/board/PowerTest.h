// For tests of power pieces: what a move hits, in which order, how often and in which ticks.
//   EXPECT_EQ(Tap(BoardFrom({"...h..."}), {3, 0}).order, "dcbabcd");
#pragma once
#include "board/BoardFrom.h"
#include "board/game/HitMap.h"
#include "board/matching/PlayMove.h"
#include "board/regions/Held.h"

#include <gtest/gtest.h>

// Lets the board settle. Then no piece may be held in place any more.
inline void ExpectToSettle(GameBoard& board) {
    EXPECT_TRUE(Settle(board, 5000)) << PictureOf(board);
    EXPECT_EQ(ListHeldPieces(board), "") << PictureOf(board);
}

struct Strike {
    std::string order, counts, picture;  // the picture shows what is left
    std::vector<int> ticks;              // the tick of each letter in "order"
};

template <class Action> Strike StrikeBy(GameBoard& board, Action action) {
    const HitMap hits(board);
    action();
    ExpectToSettle(board);
    return {hits.Order(), hits.CountsAsText(), PictureOf(board), hits.Ticks()};
}

inline Strike Play(GameBoard& board, Coord from, Coord to) {
    return StrikeBy(board, [&] {
        const MoveResult end = PlayMove(board.Input(), {from, to}, MoveSource::Recording);
        EXPECT_TRUE(end != MoveResult::Refused && end != MoveResult::NoMatch) << PictureOf(board);
    });
}

inline Strike Tap(GameBoard& board, Coord at) { return Play(board, at, at); }
