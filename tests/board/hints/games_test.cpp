#include "PlayHints.h"

#include <gtest/gtest.h>

namespace {
// Always plays the first hint. Fails if there is none for too long.
void PlayToTheEnd(std::string_view picture, int seed) {
    const Board board = BoardFrom(
        {picture},
        {.seed = seed, .spawners = {{"n"}}, .goals = openGoal, .edit = [](LevelData& level) {
             level.Edit<LevelBasicData>().moves = 40;
         }});
    while (board->MovesTracker().CurrentMoves() > 0) {
        ASSERT_TRUE(WaitForHints(board)) << PictureOf(board);
        ASSERT_TRUE(PlayFirstHint(board)) << PictureOf(board);
    }
    ASSERT_TRUE(Settle(board));
}
}  // namespace

TEST(GamesByHints, NeverGetStuck) {
    const std::string_view boards[] = {
        "?????????\n?????????\n???##????\n?????????\n????1????\n?????????\n?????????\n\n1 = crate",
        "???\n???\n???",
        "??#??\n?#?#?\n#???#\n?#?#?\n??#??",
        "?1?1?\n1?1?1\n?1?1?\n\n1 = ? + cover",
        "##?##\n11?11\n?????\n\n1 = crate*9",
    };
    for (const std::string_view picture : boards)
        for (int seed = 1; seed <= 25; ++seed) {
            SCOPED_TRACE(testing::Message() << "seed " << seed << " of\n" << picture);
            PlayToTheEnd(picture, seed);
            if (HasFatalFailure()) return;
        }
}
