/*
 * Checks what happens before an attempt at a level: sub-flows run in sequence, and a factory picks
 * the runner that suits the level. The doubles write into a string owned by the test, so its text
 * shows who ran and in what order. One test steps the flows by hand in a fiber, while the other
 * only creates runners and never runs them.
 */
#include "board/boosters/IBoosterUtility.h"
#include "foundation/fibers/fiber.h"
#include "level/boosters/IAddBoosterFlows.h"
#include "level/next/GivenLevel.h"
#include "level/start/PreAttemptRunners.h"
#include "level/streak/IWinStreakFlow.h"

#include <gtest/gtest.h>

namespace {
// The interface returns its lists by reference, so the empty list has to be a member and not a
// temporary.
struct GivenUtility : IBoosterUtility {
    Routine TryPlaceAndRunBooster(std::string, IBoosterResultHandler&) override { return {}; }
    const IBoardBooster* TryGetBooster(std::string_view) const override { return nullptr; }
    std::vector<Coord> GetBoosterTargetCoords() const override { return {}; }
    const std::vector<std::string>& AllBoosterTypes() const override { return none; }
    const std::vector<std::string>& AllBoosterNames() const override { return none; }
    bool IsBoardReadyForBoosters() const override { return true; }
    bool IsBoosterAllowed(std::string_view) const override { return true; }
    bool IsBoosterFree(std::string_view) const override { return false; }
    void TriggerBoosterFlowStarted() override {}
    std::vector<std::string> none;
};

// Begins in one frame and ends in the next.
struct WritingFlow : IMainPreAttemptRunnerSubFlow {
    WritingFlow(char name, std::string& told) : name(name), told(told) {}
    Routine Run(IBoosterUtility&) override {
        // The letter and the dot lie on either side of a frame change. Two flows that overlapped
        // would write "ba.." instead of "b.a.".
        told += name;
        co_yield NextStep;
        told += '.';
    }
    const char name;
    std::string& told;
};

// Only supports levels with the given context.
struct RunnersOf : IPreAttemptRunnerFactory {
    RunnersOf(std::string_view context, std::string name, std::string& told)
        : context(context), name(std::move(name)), told(told) {}
    bool IsValid(const ILevelInfo& level) const override {
        return level.Context().IsFlowContextAFullMatch(context);
    }
    // The name replaces the text instead of being added to it, so the string holds the last
    // factory that was asked to create.
    std::unique_ptr<IPreAttemptRunner> Create(const ILevelInfo&) override {
        told = name;
        return nullptr;
    }
    // This only views the caller's characters, which must outlive the factory; the test passes
    // string literals.
    const std::string_view context;
    const std::string name;
    std::string& told;
};

// Empty results are enough for this factory and the two below, because the runner made from them
// is never run.
struct NoStreakFlows : IWinStreakFlowFactory {
    std::unique_ptr<IWinStreakFlow> CreateRewardFlow(const ILevelInfo&, IGameViewController&,
                                                     IGameboardFacade&) override {
        return {};
    }
    std::unique_ptr<IWinStreakProgressFlow> CreateProgressFlow() override { return {}; }
};
struct NoBoosterFlows : IAddPreGameBoosterFlowFactory {
    std::unique_ptr<IAddPreGameBoosterFlow> Create() override { return {}; }
};
struct NoMovesFlows : IAddMovesFlowFactory {
    std::unique_ptr<IAddMovesFlow> Create() override { return {}; }
};
}  // namespace

TEST(PreAttempt, FlowsOfFeaturesRunOneAfterAnother) {
    std::string told;
    GivenUtility boosters;
    MainPreAttemptRunnerSubFlow flows;
    // Steps the fiber to its end, then returns the text and empties it, so that each attempt is
    // judged on its own.
    const auto run = [&] {
        Fiber fiber(flows.Run(boosters), FiberBucket::Manual);
        while (fiber.Step()) {
        }
        return std::exchange(told, "");
    };
    EXPECT_EQ(run(), "");
    WritingFlow first('b', told), second('a', told);
    // The first flow is registered twice but runs once, in its earlier place. The letters are out
    // of alphabetical order, so sorting by name would show as "a.b.".
    for (WritingFlow* const flow : {&first, &second, &first}) flows.Register(*flow);
    for (const char* const attempt : {"first", "second"}) EXPECT_EQ(run(), "b.a.") << attempt;
}

TEST(PreAttempt, FirstMatchingRunnerPreparesTheLevel) {
    std::string told;
    NoStreakFlows streak;
    NoBoosterFlows boosters;
    NoMovesFlows moves;
    MainPreAttemptRunnerSubFlow flows;
    MainPreAttemptRunnerFactory fallback({streak, boosters, moves, flows});
    PreAttemptRunnerFactory runners(fallback);
    RunnersOf first("VideoMatchLevel", "first", told), second("VideoMatchLevel", "second", told);
    runners.Register(first);
    runners.Register(second);
    // The double returns null by design, so only the text proves that the first of two matching
    // factories was used.
    EXPECT_EQ(runners.Create(GivenLevel("VideoMatchLevel", 3)), nullptr);
    EXPECT_EQ(told, "first");
    // "Main" suits neither registered factory, so the fallback has to create the runner.
    EXPECT_NE(dynamic_cast<MainPreAttemptRunner*>(runners.Create(GivenLevel("Main", 3)).get()),
              nullptr);
}
