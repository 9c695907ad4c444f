#include "PlayHints.h"
#include "board/hints/IShuffleSystem.h"
#include "board/hints/ShuffleSettings.h"
#include "foundation/log/recorded_log.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace {
const std::vector<LevelGoal> openGoal = {{"stone", 1}};

// The signs of a picture in their order, so that boards with the same pieces are equal.
std::string PiecesOf(GameBoard& board) {
    std::string signs = Picture(board);
    std::ranges::sort(signs);
    return signs;
}
}  // namespace

TEST(Shuffle, GivesAMoveToEveryBoard) {
    enum Change { NewPlaces, NewColours, NewPiece };
    const struct {
        std::string_view rule, board;
        Change change;
    } cases[] = {
        {"pieces change their places", "RGBY\nYRGB\nBYRG\nGBYR", NewPlaces},
        {"with too few of a colour they change it", "RGB\nYPR\nGBY", NewColours},
        {"free pieces that touch nowhere", "R#G#B\n#####\nG#R#Y", NewPiece},
        {"two free pieces among covered ones",
         "111\n1RG\n111\n\n1 = B + cover", NewPiece},
        {"only blockers", "11\n11\n\n1 = crate", NewPiece},
        {"a hidden power piece", "1G\nBR\n\n1 = h + cover", NewPiece},
        {"a match that a cover would hide", "R1RR\n\n1 = cover", NewPiece},
    };
    for (const auto& [rule, picture, change] : cases)
        for (int seed = 1; seed <= 20; ++seed) {
            const Board board = BoardFrom({picture}, {.seed = seed, .goals = openGoal});
            const std::string before = PiecesOf(board);
            ASSERT_TRUE(WaitForHints(board)) << rule << ", seed " << seed << "\n" << Picture(board);
            EXPECT_EQ(PiecesOf(board) == before, change == NewPlaces) << rule << "\n" << Picture(board);
            EXPECT_EQ(HintsOf(board).front().IsPowerPiece(), change == NewPiece) << rule;
            EXPECT_TRUE(PlayFirstHint(board)) << rule << "\n" << Picture(board);
        }
}
