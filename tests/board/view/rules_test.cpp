/*
 * Checks that showing a board does not change how it plays. The same level runs once with visuals
 * and once without, gets the same moves, and the hashes of both states must agree, either after
 * every tick or after every settled move. This only works if both sides start from the same
 * picture, goals, spawner and seed.
 */
#include "ShownBoard.h"
#include "board/game/StateHash.h"
#include "board/hints/PlayHints.h"

TEST_F(ShownBoard, PlaysLikeAHeadlessBoard) {
    goals = openGoal;
    const std::string_view board =
        "????????\n???h????\n????b???\n????????\n??s??m??\n11????11\n1??????1\n\n1 = crate";
    Show(board, "VisualSwapSettings: {}", "VisualMerge: {}, VisualSimpleMatchAnim: {}", "n");
    // The headless level is built by hand and needs the goals and the spawner for "n" that the
    // shown board has, or the hashes would soon differ.
    auto level = LevelFromPicture(board).value();
    level->Edit<LevelGoals>().goals = goals;
    level->Edit<SpawningConfiguration>().spawners.emplace_back().pieceId = "n";
    const auto unseen =
        access.Start({.level = std::move(level), .seed = 1, .params = {.attemptSeed = 1}});

    int moves = 0;
    for (int tick = 0; tick < 3000; ++tick) {
        Frames(1);
        TickOnce(unseen->GameBoard());
        ASSERT_EQ(StateHash(Rules()), StateHash(unseen->GameBoard())) << "tick " << tick;
        // Moves are made only when there is a hint. The states are equal at this point, so the
        // first hint is the same move on both boards.
        if (HintsOf(Rules()).empty()) continue;
        moves += PlayFirstHint(Rules());
        PlayFirstHint(unseen->GameBoard());
    }
    // Without enough moves, the equal hashes would prove little.
    EXPECT_GT(moves, 10);
}

// The moves from a file are made at the same ticks, whatever the frame rate is.
TEST_F(ShownBoard, MovesFilePlaysLikeOnAHeadlessBoard) {
    goals = openGoal;
    const std::string_view board = "RGBRYPRB\nGGRBBGYR\nRRGBPBGY\nGBYhbPPY\nPRGPGBRG\nBYPBYRYP\n";
    // Coordinates count from the bottom left, so the first line swaps the h at {3, 2} with the b
    // at {4, 2}.
    const auto moves = ReadMoves("3 2 4 2\nadd 3\n@400 0 0 1 0\n@420 0 5\n").value();
    const auto hashesOf = [&](PlayedGame& game, auto play) {
        std::string hashes;
        const Connection settled =
            game.SettledAfterMove.Connect([&] { hashes += StateHash(game.Board()) + "\n"; });
        EnumeratorResult<std::string> problem;
        // Has to run the moves to their end, because the hashes and the problem are filled in
        // along the way and read in the next line.
        play(game.RunOnBoard(game.Play(moves, problem)));
        return hashes + problem.value;
    };
    std::vector<std::string> games;
    for (const double step : {1 / 30.0, 1 / 144.0}) {
        FramePace pace(step);
        Show(board, "VisualSwapSettings: {}", "VisualMerge: {}", "n");
        ShownGame game(*facade);
        games.push_back(hashesOf(game, [&](Routine playing) {
            // A manual fiber moves on only when it is stepped, here once for each frame of the
            // chosen pace.
            Fiber fiber(std::move(playing), FiberBucket::Manual);
            while (fiber.Step()) Frame(pace);
        }));
    }
    Show(board, "", "", "n");
    // Takes over the facade, so this game has to come last.
    HeadlessGame unseen(std::move(facade));
    games.push_back(hashesOf(unseen, [](Routine playing) {
        Fiber(std::move(playing), FiberBucket::Manual).StepUntilTerminated();
    }));
    // Three empty results would be equal too.
    EXPECT_FALSE(games[0].empty());
    EXPECT_EQ(games[0], games[1]);
    EXPECT_EQ(games[0], games[2]);
}
