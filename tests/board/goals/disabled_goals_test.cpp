/*
 * With goal tracking switched off in its parameters, a board still announces that its goals are
 * set up, but it keeps no goals and reports none as reached, even after the wanted piece has died.
 */
#include "board/BoardFrom.h"
#include "board/goals/IGoalsTracker.h"
#include "board/level/LevelGoals.h"

#include <gtest/gtest.h>

TEST(DisabledGoalsTracker, NeverCompletesGoals) {
    const Board board = BoardFrom({"R"}, {.params = {.disableGoalsTracking = true}});
    auto& goals = *board->GetSystem<IGoalsTracker>();
    std::string story;
    const Connection ready = goals.GoalsSetupCompleted.Connect([&] { story += "ready "; });
    const Connection done = goals.AllGoalsWasCompleted.Connect([&] { story += "done "; });
    LevelGoals level;
    level.goals.emplace_back("n", 1);
    goals.SetupGoals(level);
    board.At(0, 0).Die();
    EXPECT_FALSE(goals.CompletedAllGoals());
    EXPECT_FALSE(goals.IsGoalReached("n", MatchColors::None));
    EXPECT_TRUE(goals.CollectGoals().empty());
    EXPECT_EQ(story, "ready ");
}
