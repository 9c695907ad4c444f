#include "ShownBoard.h"
#include "board/game/StateHash.h"
#include "board/hints/PlayHints.h"

// Two games with the same moves: one is shown, the other one isn't.
TEST_F(ShownBoard, PlaysLikeOneThatNobodySees) {
    goals = openGoal;
    const std::string_view board =
        "????????\n???h????\n????b???\n????????\n??s??m??\n11????11\n1??????1\n\n1 = crate";
    Show(board, "VisualSwapSettings: {}", "VisualMerge: {}, VisualSimpleMatchAnim: {}", "n");
    auto level = LevelFromPicture(board).value();
    level->Edit<LevelGoals>().goals = goals;
    level->Edit<SpawningConfiguration>().spawners.emplace_back().pieceId = "n";
    const auto unseen = access.Start({.level = std::move(level), .seed = 1, .attemptSeed = 1});

    int moves = 0;
    for (int tick = 0; tick < 3000; ++tick) {
        Frames(1);
        TickOnce(unseen->GameBoard());
        ASSERT_EQ(StateHash(Rules()), StateHash(unseen->GameBoard())) << "tick " << tick;
        if (HintsOf(Rules()).empty()) continue;
        moves += PlayFirstHint(Rules());
        PlayFirstHint(unseen->GameBoard());
    }
    EXPECT_GT(moves, 10);
}
