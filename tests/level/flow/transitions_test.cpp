#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/flows/full_screen_instant_transition.h"
#include "foundation/flows/full_screen_manager.h"
#include "foundation/time/clock.h"
#include "level/flow/LevelTransitionsController.h"
#include "level/view/ILevelBackground.h"
#include "logging_views.h"
#include "story/tasks/level/LevelFlowRules.h"

#include <gtest/gtest.h>

namespace {
struct LoggingBackground : ILevelBackground {
    bool HasBackground() const override { return true; }
    bool DoesCurentBackgroundRequireResetting() const override { return false; }
    void CreateAndShowBackground(IGameViewContentAssets*) override {}
    void UpdateVisuals(const LevelPlayingContext&) override {}
    Routine RemoveBackground(bool animate, bool) override {
        return SayHere(animate ? "fade" : "drop");
    }
    Routine WaitUntilFullyLoaded() override { return {}; }
};

struct LoggingScreen : IFullScreenOwner {
    explicit LoggingScreen(std::string name) : name(std::move(name)) {}
    Routine ScreenAcquired() override { return SayHere(name); }
    void ScreenLost() override {}
    void ScreenReady() override {}
    const std::string name;
};

struct TransitionsTest : testing::Test {
    std::string Run(Routine change) {
        frameClock.step = 0.05f;
        const Fiber fiber(std::move(change));
        for (int i = 0; i < 100 && !fiber.IsTerminated(); ++i) FiberCtrl::Step();
        return TakeLog();
    }

    FullScreenInstantTransition instant;
    FullScreenManager screens{instant};
    LoggingViews views;
    LoggingBackground background;
    LevelFlowRules rules;
    LevelTransitionsConfig config;
    LevelTransitionsController transitions{screens, views, background, rules, config};
    const std::shared_ptr<LoggingScreen> main = std::make_shared<LoggingScreen>("main"),
                                         level = std::make_shared<LoggingScreen>("level");
};
}  // namespace

TEST_F(TransitionsTest, TakeTheScreenForALevelFlowAndGiveItBack) {
    EXPECT_EQ(Run(transitions.EnsureGameScreen()), "");  // there is no owner yet
    transitions.Reset(level);
    Run(screens.Push(main));
    EXPECT_EQ(Run(transitions.RemoveGameScreen()), "");  // the main screen stays
    EXPECT_EQ(Run(transitions.TransitionInToLevel(LevelPlayingContext())), "");
    EXPECT_EQ(Run(transitions.EnsureGameScreen()), "level");
    EXPECT_EQ(Run(transitions.EnsureGameScreen()), "level");
    EXPECT_EQ(Run(transitions.TransitionOutOfLevel()), "drop main uncover");
    EXPECT_EQ(screens.Top(), main);

    Run(transitions.EnsureGameScreen());
    EXPECT_EQ(Run(transitions.TransitionOutAtPreAttempt()), "main drop uncover");

    // The caller removes this one transition view itself.
    transitions.DontRemoveNextExitTransition();
    EXPECT_EQ(Run(transitions.TransitionOutOfLevel()), "drop");
    EXPECT_EQ(Run(transitions.TransitionOutOfLevel()), "drop uncover");
}

TEST_F(TransitionsTest, ScreenIsOnlyCoveredBetweenDifferentKindsOfLevels) {
    const LevelPlayingContext hard("Main", "Normal", "Hard"), end("MainEndOfContent"),
        video("VideoMatchLevel");
    EXPECT_EQ(Run(transitions.TransitionBetweenTwoLevels(hard, end)), "");
    EXPECT_EQ(Run(transitions.TransitionBetweenTwoLevels(hard, video)), "cover fade uncover");
    EXPECT_EQ(Run(transitions.TransitionBetweenTwoLevels(video, hard)), "cover uncover");
}
