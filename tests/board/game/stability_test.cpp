/*
 * Drives small boards tick by tick to check when a board counts as stable, how stats are counted,
 * and how a tutorial runs inside a host system. The stability test compares the monitor's time
 * with the settings in the board's setup. In the tutorial test, the factory given to the host and
 * the runner it makes append words to one shared string, so that string shows the order of the
 * host's calls.
 */
#include "board/BoardFrom.h"
#include "board/game/StabilityMonitoringSystem.h"
#include "board/game/StatsTrackingSystem.h"
#include "board/game/SwapTutorialSystem.h"
#include "board/level/TutorialDefinition.h"
#include "board/matching/BoardInput.h"
#include "board/play/HeadlessTutorialVisuals.h"
#include "board/systems/BoardTime.h"

#include <gtest/gtest.h>

namespace {
// Returns 0 for a board that's already stable, and doesn't return if the board never settles.
int TicksUntilStable(GameBoard& board) {
    int ticks = 0;
    for (; !board.Stability()->IsBoardStable(); ++ticks) TickOnce(board);
    return ticks;
}
}  // namespace

TEST(Stability, BoardIsStableAfterTheConfiguredTime) {
    const Board board = BoardFrom({"R", ".", "."});
    int fell = 0;
    const Connection disturbed =
        board->Stability()->BoardBecameUnstable.Connect([&fell] { ++fell; });
    const auto& settings = board->Setup().GetRequired<StabilitySettings>();
    const auto* const monitor = board->GetSystem<StabilityMonitoringSystem>();
    TicksUntilStable(board);
    EXPECT_GT(fell, 3);  // once in each tick of the fall
    EXPECT_GT(monitor->StableDuration(), settings.stableDuration);
    // One tick earlier the limit wasn't passed yet, so the board became stable in the first tick
    // that allows it.
    EXPECT_LE(monitor->StableDuration() - BoardTime::DeltaTime(), settings.stableDuration);

    board->Input().MadeMove.Raise({});  // at once, before any piece changes
    EXPECT_FALSE(board->Stability()->IsBoardStable());
    const int calm = int(settings.stableDuration / BoardTime::DeltaTime());
    // The wait is the settle frames plus the calm time in ticks, and the tolerance of 1 covers the
    // rounding of the division.
    EXPECT_NEAR(TicksUntilStable(board), settings.settleFrames + calm, 1);
}

TEST(Stats, AreCountedByCategory) {
    const Board board = BoardFrom({"RG"});
    auto& stats = *board->GetSystem<StatsTrackingSystem>();
    for (int i = 0; i < 3; ++i) board->Pieces().CollectForGoal(board.At(0, 0));
    stats.AddToStat(StatsCategory::Combos, "n", 2);
    EXPECT_EQ(stats.GetStat(StatsCategory::PieceCollected, "n"), 3);
    EXPECT_EQ(stats.GetStat(StatsCategory::Combos, "n"), 2);
    EXPECT_EQ(stats.GetStat(StatsCategory::InGameBoosterUsed, "n"), 0);
    stats.Reset();
    EXPECT_EQ(stats.GetStat(StatsCategory::PieceCollected, "n"), 0);
}

namespace {
std::string tutorialStory;

struct TwoStepRunner final : ITutorialRunner {
    ~TwoStepRunner() override { tutorialStory += "ended "; }
    void Step() override { tutorialStory += "step ", --left; }
    bool IsRunning() const override { return left > 0; }
    int left = 2;
};
}  // namespace

TEST(Tutorials, AdvanceInTheBoardsTicksOneAtATime) {
    const Board board = BoardFrom({"R"});
    SwapTutorialSystem host(board,
                            [](IGameBoard&, ITutorialVisuals&, ITutorialRunnerListener&,
                               const TutorialSteps&) -> std::unique_ptr<ITutorialRunner> {
                                tutorialStory += "begun ";
                                return std::make_unique<TwoStepRunner>();
                            });
    TutorialDefinition definition;
    HeadlessTutorialVisuals visuals;
    host.SetTutorial(nullptr, visuals);
    EXPECT_FALSE(host.HasActiveTutorial());
    host.SetTutorial(&definition, visuals);
    host.enabled = false;
    host.Tick();
    EXPECT_TRUE(host.HasActiveTutorial());
    host.enabled = true;
    host.Tick();
    // Replacing a running tutorial destroys its runner before the new one is made, which gives
    // "ended begun" in the story.
    host.SetTutorial(&definition, visuals);
    host.Tick();
    host.Tick();
    EXPECT_FALSE(host.HasActiveTutorial());
    EXPECT_EQ(tutorialStory, "begun step ended begun step step ");

    // The flag is static and so shared by all hosts, hence it's set back at once. A tutorial given
    // while it's off is dropped, not kept for later.
    SwapTutorialSystem::globalEnabled = false;
    host.SetTutorial(&definition, visuals);
    SwapTutorialSystem::globalEnabled = true;
    EXPECT_FALSE(host.HasActiveTutorial());
}
