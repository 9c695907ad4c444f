/*
 * Checks ready-made waits, combinators and animations for routines. The fixture sets the global
 * frame clock to steps of 0.125 s, and StepsOf drives a routine to its end while it moves the time
 * on, so durations become exact step counts. A log shows in which order child routines end and
 * which values an animation passes on.
 */
#include "foundation/fibers/fiber_helper.h"

#include "foundation/call_log.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"

#include <gtest/gtest.h>

namespace {
// A power of two, so that sums of frames are exact: 0.5 s is four frames without any rounding that
// could shift a step count.
constexpr float frame = 0.125f;

struct ClockInFrames : testing::Test {
    ClockInFrames() {
        frameClock = {.step = frame};
        TakeLog();
    }
    // The clock is global. A changed step or a held pointer would otherwise reach later tests.
    ~ClockInFrames() override { frameClock = {}; }

    // The number of steps until the routine has ended.
    static int StepsOf(Routine routine) {
        Fiber fiber(std::move(routine), FiberBucket::Manual);
        // Starts at 1 because the last call of Step(), which returns false, counts too. A routine
        // that ends in its first step gives 1.
        int steps = 1;
        for (; fiber.Step(); ++steps) frameClock.unscaledTime += frame;
        return steps;
    }
};
using FiberHelperTest = ClockInFrames;
using FiberAnimationTest = ClockInFrames;

Routine Steps(std::string name, int count) {
    co_yield OnExit([name] { AddToLog(name + "x"); });
    // Called only if the routine is ended from outside: a finished one logs "a ax", an ended one
    // "bx bt".
    co_yield OnTerminate([name] { AddToLog(name + "t"); });
    while (count--) co_yield NextStep;
    AddToLog(name);
}

Routine Yield(Waiting waiting) { co_yield std::move(waiting); }

struct CountDown {
    int left;
    // Each look changes the answer, so extra looks would show up. With 2 left it says no, no, yes.
    bool IsDone() { return --left < 0; }
};
}  // namespace

TEST_F(FiberHelperTest, HelpersTakeTheExpectedNumberOfSteps) {
    using namespace FiberHelper;
    // The step that starts a wait counts too, so 0.5 s takes 4 + 1 steps. RunParallel needs one
    // step more than its longest child: three waits give 4 steps, and 5 in all. The first look of
    // UntilDone falls in the second step.
    const std::tuple<const char*, Routine, int> cases[] = {
        {"nothing side by side", RunParallel({}), 2},
        {"two that end at once side by side", RunParallel({Steps("a", 0), Steps("b", 0)}), 2},
        {"side by side", RunParallel({Steps("a", 1), Steps("b", 3)}), 5},
        {"nothing in a row", RunSerial({}), 1},
        {"in a row", RunSerial({Steps("a", 1), Steps("b", 1)}), 3},
        {"0.5 s", Wait(0.5f), 5},
        {"no time", Wait(0), 1},
        {"0.5 s, counted from this frame", Yield(Fiber::Wait(0.5f)), 5},
        {"no time, counted from this frame", Yield(Fiber::Wait(-1)), 1},
        {"0.5 s of real time", WaitForRealtime(0.5f), 5},
        {"no frame", WaitForFrames(0), 1},
        {"2 frames", WaitForFrames(2), 3},
        {"done already", Yield(UntilDone(std::make_shared<CountDown>(0))), 2},
        {"done at the third look", Yield(UntilDone(std::make_shared<CountDown>(2))), 4},
    };
    for (const auto& [name, routine, steps] : cases) EXPECT_EQ(StepsOf(routine), steps) << name;
}

TEST_F(FiberHelperTest, OnlyFiberWaitCountsTheCurrentFrame) {
    // The frame in which both waits start lasts 0.5 s, the next one 0.125 s. Fiber::Wait counts
    // the first and is done in the next pass, whereas FiberHelper::Wait counts only what follows.
    frameClock.step = 0.5f;
    const Fiber marker(Yield(Fiber::Wait(0.5f))), wait(FiberHelper::Wait(0.5f));
    frameClock.step = frame;
    FiberCtrl::Step();
    EXPECT_TRUE(marker.IsTerminated());
    EXPECT_FALSE(wait.IsTerminated());
}

TEST_F(FiberHelperTest, LetsAClickEndWaits) {
    using namespace FiberHelper;
    frameClock.pointerIsHeld = true;
    EXPECT_EQ(StepsOf(Wait(1)), 9);
    EXPECT_EQ(StepsOf(Wait(1, WaitFlag::StopOnMouseDown)), 1);
    EXPECT_EQ(StepsOf(WaitForFrames(5, WaitFlag::StopOnMouseDown)), 1);
    EXPECT_EQ(StepsOf(WaitForRealtime(1, WaitFlag::StopOnMouseDown)), 1);
    // A held pointer ends the flagged helpers above, but Fiber::Wait goes on until the pointer
    // went down.
    EXPECT_EQ(StepsOf(Yield(Fiber::Wait(1, ClickToFinish::Yes))), 9);
    frameClock.pointerWentDown = true;
    EXPECT_EQ(StepsOf(Yield(Fiber::Wait(1, ClickToFinish::Yes))), 1);
}

TEST_F(FiberHelperTest, EndsItsChildrenInOrder) {
    using namespace FiberHelper;
    Fiber fiber(RunParallel({Steps("a", 1), Steps("b", 5), Steps("c", 5)}));
    FiberCtrl::Step();
    EXPECT_EQ(TakeLog(), "a ax");
    // a has already ended, so only b and c are left. They end in the order of the list, each with
    // its exit handler first.
    fiber.Terminate();
    EXPECT_EQ(TakeLog(), "bx bt cx ct");

    fiber.Start(RunSerial({Steps("a", 1), Steps("b", 5)}));
    // Ends a and starts b in the same step. Otherwise b would have no handlers to call yet.
    FiberCtrl::Step();
    fiber.Terminate();
    EXPECT_EQ(TakeLog(), "a ax bx bt");
}

TEST_F(FiberHelperTest, RunsWhileTheConditionHolds) {
    int left = 2;
    // The condition is asked before each step: yes, yes, no. The third step therefore ends the
    // routine from outside. If the first answer is no, the routine doesn't start and no handler is
    // called.
    EXPECT_EQ(StepsOf(FiberHelper::RunWhile(Steps("a", 5), [&] { return left-- > 0; })), 3);
    EXPECT_EQ(TakeLog(), "ax at");
    EXPECT_EQ(StepsOf(FiberHelper::RunWhile(Steps("NEVER", 0), [] { return false; })), 1);
    EXPECT_EQ(TakeLog(), "");
    EXPECT_EQ(StepsOf(FiberHelper::RunWhile(Steps("b", 1), [] { return true; })), 2);
    EXPECT_EQ(TakeLog(), "b bx");
}

TEST_F(FiberHelperTest, FiberWaitOnlyCallsTheEnterHandler) {
    struct Work {
        static Routine Run() {
            co_yield OnLeave([] { AddToLog("leave"); });
            co_yield OnEnter([] { AddToLog("enter"); });
            // Coming back from this wait logs "enter" without a "leave" before it. The helper
            // below is a nested routine and logs both.
            co_yield Fiber::Wait(frame);
            AddToLog("between");
            co_yield FiberHelper::Wait(frame);
        }
    };
    StepsOf(Work::Run());
    EXPECT_EQ(TakeLog(), "enter between leave enter");
}

TEST_F(FiberAnimationTest, GivesTheValueOfEachStep) {
    using FiberAnimation::Animate;
    const auto set = [](float value) { AddToLog(std::to_string(value).substr(0, 5)); };
    const Curve flat({{0, 3}, {0.25f, 3}}), overshooting = Curve::Linear(0, 0, 0.25f, 2);
    // Without a duration or curve, 0.25 s apply, so a frame is half of it. An end that is met
    // exactly is passed on twice, one that is overshot once. The clamp shortens a frame to about
    // 0.0333 s, and 0.0333 / 0.08 gives 0.416.
    const std::tuple<const char*, Routine, const char*> cases[] = {
        {"without a curve", Animate(0.5f, set), "0.000 0.250 0.500 0.750 1.000 1.000"},
        {"without a duration", Animate(0, set), "0.000 0.500 1.000 1.000"},
        {"as long as its curve", Animate(0, flat, set), "3.000 3.000 3.000 3.000"},
        {"over its curve", Animate(0.5f, overshooting, set), "0.000 0.500 1.000 1.500 2.000 2.000"},
        {"longer than a frame", Animate(0.1f, set), "0.000 1.000"},
        {"in short steps", Animate(0.08f, {}, set, ClampDeltaTime::Yes), "0.000 0.416 0.832 1.000"},
    };
    for (const auto& [name, routine, values] : cases) {
        StepsOf(routine);
        EXPECT_EQ(TakeLog(), values) << name;
    }
}

TEST_F(FiberAnimationTest, FastForwardRunsTheNextAnimationInOneStep) {
    const auto set = [](float value) { AddToLog(std::to_string(value).substr(0, 5)); };
    for (const auto& [step, values] :
         {std::pair(frame, "0.000 0.500 1.000 1.000"), std::pair(0.0f, "0.000 1.000")}) {
        frameClock.step = step;
        // Has to be set in each round, since the animation that uses it resets it. With a step of
        // 0 the time would stand still, so the animation jumps straight to its end.
        FiberAnimation::FastForwardNextAnimation = true;
        EXPECT_EQ(StepsOf(FiberAnimation::Animate(0.25f, set)), 1);
        EXPECT_EQ(TakeLog(), values);
    }
    EXPECT_FALSE(FiberAnimation::FastForwardNextAnimation);
}
