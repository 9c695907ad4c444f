/*
 * Lets a level attempt watch a tiny board and checks how it ends for several level types. The
 * helper builds the board from a picture, keeps the level it gets while editing, and creates the
 * attempt from that. Run alternates one step of the attempt's fiber with one tick of the board, so
 * a second Run on the same attempt goes on from the board's present state.
 */
#include "board/BoardFrom.h"
#include "board/goals/IGoalsTracker.h"
#include "board/goals/LevelAttemptData.h"
#include "board/goals/LevelAttemptFactory.h"
#include "board/level/TimedLevelFeatureData.h"
#include "board/matching/PlayMove.h"
#include "board/systems/IBoardStability.h"
#include "foundation/fibers/fiber.h"
#include "foundation/time/clock.h"

#include <gtest/gtest.h>

namespace {
// A board whose only move clears three red pieces, with an attempt that checks it in each tick.
struct Attempt {
    Attempt(LevelType type, int moves, int redPiecesWanted, int timeLimit = 60)
        : board(BoardFrom({"RRYG", "YBRB"},
                          {.goals = {{"n", redPiecesWanted, false, false, MatchColors::Red}},
                           .edit =
                               [&](LevelData& level) {
                                   level.Edit<LevelBasicData>().type = type;
                                   level.Edit<LevelBasicData>().moves = moves;
                                   level.Edit<TimedLevelFeatureData>().timeLimit = timeLimit;
                                   document = &level;
                               }})),
          attempt(LevelAttemptFactory(board).Create(*document)) {}

    // Swaps the red piece at (2, 0) with the yellow one above it, which makes the top row R R R G.
    void Play() { PlayMove(board->Input(), {{2, 0}, {2, 1}}, MoveSource::Player); }

    // How the attempt ends, and whether the board was stable by then.
    std::string Run(int mostTicks = 1000) {
        EnumeratorResult<BoardState> result;
        Fiber fiber(attempt->RunAttempt(result), FiberBucket::Manual);
        const FixedStepScope frame(frameClock.fixedStep);
        for (int ticks = 0; fiber.Step(); ++ticks) {
            // The limit is checked after the step and before the tick, so Run(0) steps the attempt
            // once and leaves the board as it is, while Run(50) makes 51 steps and 50 ticks.
            if (ticks == mostTicks) return "running";
            TickOnce(board);
        }
        // The result's value is the index, so the texts must keep the order of BoardState.
        const std::string_view ends[] = {"running", "won", "out of moves", "failed"};
        return std::string(ends[int(result.value)]) +
               (board->Stability()->IsBoardStable() ? "" : " while falling");
    }

    // Has to stay above board: members are initialized in this order, and the board's edit
    // callback sets this pointer. Further down, its initializer would reset it to null after that.
    const LevelData* document = nullptr;
    Board board;
    std::unique_ptr<ILevelAttempt> attempt;
};
}  // namespace

TEST(LevelAttempts, EndByGoalsThenTimeThenMoves) {
    const struct {
        std::string_view rule;
        LevelType type;
        int moves, wanted, timeLimit;
        std::string_view end;
        BoardState state;
    } cases[] = {
        {"the last move may win", LevelType::Normal, 1, 3, 0, "won", BoardState::CompletedGoals},
        {"no moves are left", LevelType::Challenge, 1, 4, 60, "out of moves",
         BoardState::OutOfMoves},
        {"it goes on", LevelType::Normal, 2, 4, 0, "running", BoardState::Running},
        {"goals come before time", LevelType::TimedGoals, 2, 3, 0, "won",
         BoardState::CompletedGoals},
        {"time comes before moves", LevelType::TimedGoals, 1, 4, 0, "failed", BoardState::Failed},
        {"time is left", LevelType::TimedGoals, 1, 4, 60, "out of moves", BoardState::OutOfMoves},
        {"a bonus never loses", LevelType::Bonus, 1, 4, 0, "won", BoardState::Running},
        {"its goals don't end it", LevelType::Bonus, 2, 3, 0, "running", BoardState::Running},
        {"its time ends at once", LevelType::TimedBonus, 2, 4, 0, "won while falling",
         BoardState::CompletedGoals},
    };
    // The move clears three pieces, so 3 wanted are reached and 4 leave one open, while a time
    // limit of 0 is over at once. With 3 wanted and no time, goals and time both apply, and "won"
    // shows that goals go first.
    for (const auto& [rule, type, moves, wanted, timeLimit, end, state] : cases) {
        Attempt level(type, moves, wanted, timeLimit);
        level.Play();
        EXPECT_EQ(level.Run(), end) << rule;
        EXPECT_EQ(level.attempt->State(), state) << rule;
    }
}

TEST(LevelAttempts, ContinueWhenMovesAreBought) {
    Attempt level(LevelType::Normal, 1, 4);
    EXPECT_TRUE(level.attempt->SupportsContinue());
    level.Play();
    EXPECT_EQ(level.Run(), "out of moves");
    level.board->MovesTracker().AddMoves(5);
    // One red piece is still wanted, so the attempt runs on with the bought moves: 0 left plus 5.
    EXPECT_EQ(level.Run(), "running");
    EXPECT_EQ(level.attempt->State(), BoardState::Running);
    EXPECT_EQ(level.attempt->Get<LevelAttemptMovesReader>()->CurrentMoves(), 5);
}

TEST(LevelAttempts, CloseTheBoardAsSoonAsTheGoalsAreReached) {
    Attempt level(LevelType::Normal, 5, 3);
    level.Play();
    EXPECT_TRUE(level.board->Input().IsBoardInteractable());
    while (!level.board->GetSystem<IGoalsTracker>()->CompletedAllGoals()) TickOnce(level.board);
    // One step without a tick is enough to close the input, although pieces are still falling.
    level.Run(0);
    EXPECT_FALSE(level.board->Input().IsBoardInteractable());
    EXPECT_FALSE(level.board->Stability()->IsBoardStable());
}

TEST(LevelAttempts, TimedLevelsCountDown) {
    Attempt level(LevelType::TimedGoals, 5, 4, 60);
    const auto* const timer = level.attempt->Get<LevelAttemptTimer>();
    EXPECT_FALSE(level.attempt->Has<LevelAttemptMovesReader>());
    EXPECT_FALSE(level.attempt->Has<ILevelAttemptData>());
    EXPECT_EQ(level.Run(50), "running");
    EXPECT_NEAR(timer->TimeLeft(), 60 - 50 * frameClock.fixedStep, 0.001);
    EXPECT_EQ(timer->fullDuration, 60);
}
