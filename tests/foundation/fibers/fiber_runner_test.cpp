/*
 * Checks a runner that owns a group of fibers and steps or ends them together, along with values
 * that routines hand back and calls that wait for a worker thread. Logged names show which fiber
 * ran in which step. The delicate cases add to, end or destroy a runner from within one of its own
 * fibers.
 */
#include "foundation/fibers/fiber_runner.h"

#include "foundation/call_log.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/thread_enumerator.h"

#include <gtest/gtest.h>
#include <thread>

namespace {
Routine Tick(std::string name, int steps) {
    co_yield OnExit([name] { AddToLog(name + "x"); });
    while (steps--) {
        AddToLog(name);
        co_yield NextStep;
    }
}

struct FiberRunnerTest : testing::Test {
    FiberRunnerTest() { TakeLog(); }
};

Routine RunAnother(FiberRunner* runner) {
    co_yield NextStep;
    runner->Run(Tick("new", 2));
    co_yield NextStep;
}
}  // namespace

TEST_F(FiberRunnerTest, StartsStepsAndEndsItsFibers) {
    FiberRunner manual(FiberBucket::Manual);
    EXPECT_TRUE(manual.IsDone());
    manual.Run(Tick("a", 1));
    manual.Run(Tick("b", 5), StepOnce::Yes);
    EXPECT_EQ(TakeLog(), "b");
    manual.Step();
    manual.Step();
    EXPECT_EQ(TakeLog(), "a b ax b");
    EXPECT_FALSE(manual.IsDone());
    manual.Terminate();
    EXPECT_EQ(TakeLog(), "bx");
    EXPECT_TRUE(manual.IsDone());

    FiberRunner updated;
    updated.Run(Tick("c", 5), StepOnce::Yes);
    FiberCtrl::Step();
    EXPECT_EQ(TakeLog(), "c c c");
}

TEST_F(FiberRunnerTest, LetsAFiberMissAPassWhenAnotherRunsDuringIt) {
    FiberRunner runner(FiberBucket::Manual);
    runner.Run(Tick("short", 0));
    runner.Run(RunAnother(&runner));
    runner.Run(Tick("late", 3));
    // "short" ends here but keeps its place in the runner until the next Run().
    runner.Step();
    EXPECT_EQ(TakeLog(), "shortx late");
    runner.Step();  // starting "new" removes "short", so "late" moves up and misses its turn
    EXPECT_EQ(TakeLog(), "new");
    runner.Step();
    EXPECT_EQ(TakeLog(), "late new");
}

TEST_F(FiberRunnerTest, CanEndOrBeDestroyedInItsOwnStep) {
    struct Work {
        static Routine Run(std::unique_ptr<FiberRunner>* runner) {
            co_yield OnExit([] { AddToLog("x"); });
            // Destroying the runner calls the exit handler at once, so "x" comes before "gone".
            // The routine itself still runs on to its end.
            runner->reset();
            AddToLog("gone");
        }
        static Routine Restart(FiberRunner* runner) {
            co_yield OnExit([runner] { runner->Run(Tick("next", 1)); });
            co_yield NextStep;
            runner->Terminate();
        }
    };
    {
        FiberRunner goes;
        goes.Run(Work::Restart(&goes));
    }
    EXPECT_EQ(TakeLog(), "");  // nothing starts in a runner that is being destroyed

    auto runner = std::make_unique<FiberRunner>(FiberBucket::Manual);
    runner->Run(Work::Restart(runner.get()));
    // The second step calls Terminate(), whose exit handler adds "next" to the same runner. That
    // fiber must survive the call and finishes in the steps that remain.
    for (int i = 0; i < 4; ++i) runner->Step();
    EXPECT_EQ(TakeLog(), "next nextx");

    runner->Run(Work::Run(&runner));
    runner->Run(Tick("NEVER", 1));
    runner->Step();
    EXPECT_EQ(TakeLog(), "x gone");
}

TEST(EnumeratorResult, ReturnsAValueFromARoutine) {
    struct Work {
        static Routine Ask(EnumeratorResult<int> answer) {
            co_yield NextStep;
            answer.value = 5;
        }
    };
    // Can be const and still receive the 5: the routine's parameter is a copy that shares its
    // value.
    const EnumeratorResult<int> answer;
    EXPECT_EQ(answer, 0);
    Fiber fiber(Work::Ask(answer));
    fiber.StepUntilTerminated();
    EXPECT_EQ(answer, 5);
}

// ---------------------------------------------------------------- threads
TEST(ThreadEnumerator, WaitsForAWorker) {
    ThreadEnumerator workers;
    ThreadEnumeratorMainThread here;
    for (IThreadEnumerator* const threads :
         {static_cast<IThreadEnumerator*>(&workers), static_cast<IThreadEnumerator*>(&here)}) {
        const auto ranOn = std::make_shared<std::thread::id>();
        Fiber fiber(threads->Run([ranOn] { *ranOn = std::this_thread::get_id(); }));
        fiber.StepUntilTerminated();
        // The first kind must use another thread, the second the calling one.
        EXPECT_EQ(*ranOn == std::this_thread::get_id(), threads == &here);

        // The error of the worker comes out of the fiber's step with its type kept. With the
        // Manual bucket no step is taken in the constructor, where EXPECT_THROW wouldn't catch it.
        fiber = Fiber(threads->Run([] { throw std::out_of_range("lost"); }), FiberBucket::Manual);
        EXPECT_THROW(fiber.StepUntilTerminated(), std::out_of_range);
    }
}
