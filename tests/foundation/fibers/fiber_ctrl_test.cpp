/*
 * Checks the controller that steps all fibers once per frame. Routines write numbered names to a
 * log, which shows who ran in which pass. The cases cover fibers started during a pass, pooled
 * work without an owner, errors, the listing of source lines, and the two ways to end everything:
 * TerminateAll runs the exit handlers, AbandonAll doesn't.
 */
#include "foundation/fibers/fiber_ctrl.h"

#include "foundation/call_log.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_helper.h"

#include <gtest/gtest.h>

namespace {
Routine CountUp(std::string name) {
    for (int i = 1;; ++i) {
        AddToLog(name + std::to_string(i));
        co_yield NextStep;
    }
}

Routine StartAnother(Fiber* other) {
    co_yield NextStep;
    other->Start(CountUp("b"));
    co_yield NextStep;
}

Routine FailNextStep(std::string message) {
    co_yield OnExit([message] { AddToLog(message + "-exit"); });
    co_yield NextStep;
    throw std::runtime_error(message);
}

std::string ErrorOfStep() {
    try {
        FiberCtrl::Step();
    } catch (const FiberUnhandledException& error) {
        return error.what();
    }
    return "";
}
}  // namespace

TEST(FiberCtrl, StepsWhatAFiberStartsInTheSamePass) {
    Fiber other, first(StartAnother(&other));
    FiberCtrl::Step();
    // b1 comes from Start(), which takes the first step at once, and b2 from the same pass, which
    // still reaches the new fiber.
    EXPECT_EQ(TakeLog(), "b1 b2");
    other.Terminate();

    FiberCtrl::Pool().Run(StartAnother(&other), StepOnce::Yes);  // the pool runs after the others
    FiberCtrl::Step();
    EXPECT_EQ(TakeLog(), "b1");
}

TEST(FiberCtrl, RunsWorkWithoutAnOwner) {
    // Without StepOnce::Yes the pool leaves the first step to the next pass, so this is heard
    // second although it was added first.
    FiberCtrl::Pool().Run(FiberHelper::RunDelayed(0, [] { AddToLog("later"); }));
    FiberCtrl::Pool().Run(FiberHelper::RunDelayed(0, [] { AddToLog("now"); }), StepOnce::Yes);
    EXPECT_EQ(TakeLog(), "now");
    FiberCtrl::Step();
    EXPECT_EQ(TakeLog(), "later");
    EXPECT_EQ(FiberCtrl::ToString(), "");
}

TEST(FiberCtrl, ReportsOneErrorInAFrame) {
    const Fiber first(FailNextStep("first")), second(FailNextStep("second")), third(CountUp("c"));
    // Discards the c1 that was logged when the third fiber was constructed.
    TakeLog();
    EXPECT_EQ(ErrorOfStep().substr(0, 6), "first\n");
    EXPECT_EQ(TakeLog(), "first-exit");  // the pass ends there
    EXPECT_EQ(ErrorOfStep().substr(0, 7), "second\n");
    // Only this third pass gets past both failed fibers, so the third fiber takes its second step
    // here.
    EXPECT_EQ(ErrorOfStep(), "");
    EXPECT_EQ(TakeLog(), "second-exit c2");
}

namespace {
// The test below adds fixed offsets to this line: + 2 is the co_yield in Inner, + 6 the loop in
// Outer. Inserting even a comment between them breaks the expected text.
constexpr int firstLine = __LINE__;
Routine Inner() {
    co_yield NextStep;
    throw std::runtime_error("inner");
}
Routine Outer(Fiber* beside) {
    while (beside->Step()) co_yield NextStep;
}

std::string At(int line) {
    return "tests/foundation/fibers/fiber_ctrl_test.cpp:" + std::to_string(line) + "\n";
}
}  // namespace

TEST(FiberCtrl, ListsTheCurrentLineOfEachRoutine) {
    // The two fibers must stay on the next two lines, as line + 1 and line + 2 name them.
    const int line = __LINE__;
    Fiber beside(Inner(), FiberBucket::Manual);
    const Fiber fiber(Outer(&beside));
    const std::string inner = "Manual, started at " + At(line + 1) + "  " + At(firstLine + 2),
                      outer = "Update, started at " + At(line + 2) + "  " + At(firstLine + 6);
    EXPECT_EQ(FiberCtrl::ToString(), inner + outer);
    // The listing in the error still names the co_yield from which Inner was resumed, not the line
    // of the throw.
    EXPECT_EQ(ErrorOfStep(), "inner\n" + inner + outer);
}

TEST(FiberCtrl, EndsAllFibersButKeepsNewOnes) {
    struct Work {
        static Routine Run(Fiber* next) {
            co_yield OnExit([next] { next->Start(CountUp("new")); });
            co_yield NextStep;
        }
    };
    // One of these is idle and one is running when the exit handlers start them anew during
    // TerminateAll. Both have to survive it.
    Fiber last, listed(CountUp("old"));
    const Fiber first(Work::Run(&last)), second(Work::Run(&listed));
    TakeLog();
    FiberCtrl::TerminateAll();
    EXPECT_EQ(TakeLog(), "new1 new1");
    FiberCtrl::Step();
    EXPECT_EQ(TakeLog(), "new2 new2");
}

TEST(FiberCtrl, AbandonedFibersRunNoHandlers) {
    Fiber fiber(FailNextStep("NEVER")), manual(FailNextStep("NEVER"), FiberBucket::Manual);
    manual.Step();
    FiberCtrl::Pool().Run(FailNextStep("NEVER"), StepOnce::Yes);
    FiberCtrl::AbandonAll();
    FiberCtrl::Pool().Run(CountUp("NEVER"), StepOnce::Yes);
    manual.Terminate();
    fiber.Start(CountUp("NEVER"));
    FiberCtrl::Step();
    EXPECT_EQ(TakeLog(), "");
    // After AbandonAll nothing starts any more, so later tests in this process need this.
    FiberCtrl::Begin();
}
