/*
 * Checks the fiber itself, which keeps a stack of routines: a yielded routine runs on top of the
 * one that yielded it. Test routines log their progress and their handlers, so the expected
 * strings fix the order of calls. The cases lead from plain stepping, pushing and replacing to
 * fibers that restart or destroy themselves in their own step, then to refused uses and errors.
 * Block counts its living objects and so reveals memory that a failed routine didn't free.
 */
#include "foundation/fibers/fiber.h"

#include "foundation/block.h"
#include "foundation/call_log.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/fibers/fiber_runnable.h"
#include "foundation/log/recorded_log.h"

#include <gtest/gtest.h>
#include <thread>

namespace {
// Logs its callbacks: OnExit (x), OnTerminate (t), OnLeave (l) and OnEnter (e).
Routine Nest(std::string names) {
    const std::string name = names.substr(0, 1);
    co_yield OnExit([name] { AddToLog(name + "x"); });
    co_yield OnTerminate([name] { AddToLog(name + "t"); });
    co_yield OnLeave([name] { AddToLog(name + "l"); });
    co_yield OnEnter([name] { AddToLog(name + "e"); });
    // "abc" builds three levels: a yields b, and b yields c. A level leaves when the next one is
    // put on top of it.
    if (names.size() > 1) co_yield Nest(names.substr(1));
    co_yield NextStep;
    AddToLog(name);
}

Routine Count(std::string name, int steps) {
    for (int i = 1; i <= steps; ++i) {
        AddToLog(name + std::to_string(i));
        co_yield NextStep;
    }
    AddToLog(name);
}

void Frames(int count) {
    for (int i = 0; i < count; ++i) FiberCtrl::Step();
}
}  // namespace

TEST(Fiber, CallsHandlersInOrder) {
    Fiber fiber(Nest("abc"), FiberBucket::Manual);
    EXPECT_TRUE(fiber.Step());
    EXPECT_EQ(TakeLog(), "al bl");
    // Unwinds from the innermost level. A level is entered again before it is ended, hence "be"
    // before "bx". No plain name is logged, as no routine is resumed.
    fiber.Terminate();
    EXPECT_EQ(TakeLog(), "cx ct be bx bt ae ax at");
    EXPECT_TRUE(fiber.IsTerminated());
    EXPECT_FALSE(fiber.Step());

    fiber.Start(Nest("ab"));
    EXPECT_EQ(TakeLog(), "");
    // Here the routines end by themselves, so OnTerminate isn't called and neither "bt" nor "at"
    // appears.
    while (fiber.Step()) {
    }
    EXPECT_EQ(TakeLog(), "al b bx ae a ax");
}

TEST(Fiber, CallsOnlyTheLastExitHandler) {
    struct Work {
        static Routine Run() {
            co_yield OnExit([] { AddToLog("first"); });
            co_yield OnExit([] { AddToLog("second"); });
        }
    };
    Fiber fiber(Work::Run());
    EXPECT_EQ(TakeLog(), "second");
}

TEST(Fiber, CanBePushedToAndReplaced) {
    Fiber fiber(Nest("a"));
    // Only "al" follows at once. The pushed routine takes its first step in the next frame.
    fiber.Push(Nest("b"));
    EXPECT_EQ(TakeLog(), "al");
    Frames(1);
    // Replaces only b on top of the stack; a stays below and goes on after c. b gets its exit
    // handler but not its terminate handler.
    fiber.GotoState(Count("c", 1));
    EXPECT_EQ(TakeLog(), "bx ae");
    Frames(2);
    EXPECT_EQ(TakeLog(), "c1 c ae a ax");

    fiber.Push(Count("d", 1));  // also works after the fiber has ended
    Frames(2);
    EXPECT_EQ(TakeLog(), "d1 d");
}

TEST(Fiber, GotoReplacesTheCurrentRoutine) {
    struct Work {
        static Routine Outer() {
            co_yield OnEnter([] { AddToLog("enter"); });
            co_yield Inner();
            AddToLog("outer");
        }
        static Routine Inner() {
            co_yield OnExit([] { AddToLog("exit"); });
            // Ends Inner and puts Count in its place. The exit handler of Inner and the enter
            // handler of Outer are called first, but Outer goes on only after "next", when it is
            // entered a second time.
            co_yield Goto{Count("next", 1)};
            AddToLog("NEVER");
        }
        static Routine Last() {
            // Without a routine to go to, this just ends the current one.
            co_yield Goto{};
            AddToLog("NEVER");
        }
    };
    Fiber fiber(Work::Outer());
    EXPECT_EQ(TakeLog(), "exit enter next1");
    Frames(1);
    EXPECT_EQ(TakeLog(), "next enter outer");
    fiber.Start(Work::Last());
    EXPECT_TRUE(fiber.IsTerminated());
}

TEST(Fiber, RunsARunnableOneStepLaterWithBothExitHandlers) {
    struct Flow : IFiberRunnable {
        Routine Run() override {
            AddToLog("run");
            return Body();
        }
        Routine Body() {
            co_yield OnExit([] { AddToLog("body-exit"); });
            AddToLog("body");
        }
    };
    struct FlowWithExit : Flow {
        void OnExit() override { AddToLog("exit"); }
    };
    // The first step only calls Run(). The routine that it returns starts one step later, and its
    // own exit handler comes before that of the runnable.
    Fiber fiber(::Run(std::make_shared<FlowWithExit>()));
    EXPECT_EQ(TakeLog(), "run");
    Frames(1);
    EXPECT_EQ(TakeLog(), "body body-exit exit");
}

// ---------------------------------------------------------------- from inside its own step
namespace {
// Holds the fiber that runs its own member routines, so that a routine can end, restart or destroy
// what is running it.
struct Owner {
    Fiber fiber;

    Routine Drop(std::unique_ptr<Owner>* self, Block block) {
        co_yield OnExit([] { AddToLog("dropped"); });
        co_yield NextStep;
        // Frees the owner and the fiber in the middle of its step. The routine still runs on to
        // its next co_yield and must be able to read its parameter block until then.
        self->reset();
        AddToLog(block.text.substr(0, 4));
        co_yield NextStep;
        AddToLog("NEVER");
    }

    Routine Restart(int round) {
        co_yield OnExit([round] { AddToLog("x" + std::to_string(round)); });
        co_yield NextStep;
        AddToLog("r" + std::to_string(round));
        if (round < 3) {
            // Calls the exit handler of this round at once, but the code goes on to its next
            // co_yield, hence "r1 x1 after". The new round takes its first step in the same frame,
            // so "r2" follows in the next.
            fiber.Start(Restart(round + 1));
            AddToLog("after");
            co_yield NextStep;
            AddToLog("NEVER");
        }
    }

    Routine End(Block block) {
        fiber.Terminate();
        AddToLog("input-off");
        // The fiber has already been terminated, so this handler is called at once instead of
        // being lost, and the routine isn't resumed.
        co_yield OnExit([block] { AddToLog("input-on " + block.text.substr(0, 4)); });
        AddToLog("NEVER");
    }

    Routine PushAndYield() {
        // Runs before the routine that is yielded next; "end" follows when both are done.
        fiber.Push(Count("pushed", 0));
        co_yield Count("yielded", 0);
        AddToLog("end");
    }
};
}  // namespace

TEST(Fiber, CanBeDestroyedByItsRoutine) {
    auto owner = std::make_unique<Owner>();
    owner->fiber.Start(owner->Drop(&owner, {}));
    Frames(3);
    EXPECT_EQ(TakeLog(), "dropped text");
}

TEST(Fiber, CanBeRestartedByItsRoutine) {
    Owner owner;
    owner.fiber.Start(owner.Restart(1));
    for (const char* const frame : {"r1 x1 after", "r2 x2 after", "r3 x3", ""}) {
        Frames(1);
        EXPECT_EQ(TakeLog(), frame);
    }
}

TEST(Fiber, CallsAnExitHandlerThatIsAddedTooLate) {
    Owner owner;
    owner.fiber.Start(owner.End({}));
    EXPECT_EQ(TakeLog(), "input-off input-on text");
}

TEST(Fiber, RunsWhatWasYieldedAfterWhatWasPushedMeanwhile) {
    Owner owner;
    owner.fiber.Start(owner.PushAndYield());
    Frames(1);
    EXPECT_EQ(TakeLog(), "pushed yielded end");
}

TEST(Fiber, StartsNothingWhileItIsDestroyed) {
    auto owner = std::make_unique<Owner>();
    struct Work {
        static Routine Run(std::unique_ptr<Owner>* owner) {
            co_yield OnExit([owner] { owner->reset(); });
            co_yield NextStep;
        }
    };
    owner->fiber.Start(Work::Run(&owner));
    // Start() first ends the running routine, whose exit handler frees the owner and this very
    // fiber. The new routine must not run after that.
    owner->fiber.Start(Count("NEVER", 0));
    EXPECT_EQ(TakeLog(), "");
}

// ---------------------------------------------------------------- what is refused
TEST(Fiber, RefusesWhatCantWork) {
    struct Work {
        static Routine StepItself(Fiber* fiber) {
            fiber->Step();
            co_return;
        }
        static Routine WaitForever() {
            for (;;) co_yield NextStep;
        }
    };
    Fiber fiber(FiberBucket::Manual), other(FiberBucket::Manual);
    fiber.Start(Work::StepItself(&fiber));
    EXPECT_THROW(fiber.Step(), std::logic_error);

    // Copies of a Routine share one run, so a second fiber can't take it while the first one has
    // it.
    const Routine running = Work::WaitForever();
    fiber.Start(running);
    EXPECT_THROW(other.Start(running), std::logic_error);

    // The routine never ends, so the limit has to stop it. The error must point into this source
    // file.
    try {
        fiber.StepUntilTerminated(0.01);
        ADD_FAILURE();
    } catch (const std::runtime_error& error) {
        EXPECT_NE(std::string(error.what()).find("fibers/fiber_test.cpp:"), std::string::npos);
    }

    // A fiber can't be created on another thread.
    std::thread([] { EXPECT_THROW(Fiber fiber(Count("", 0)), std::logic_error); }).join();
    EXPECT_EQ(TakeLog(), "");
}

TEST(Fiber, StartingAnEndedRoutineEndsAtOnce) {
    const Routine routine = Count("once", 0);
    // Both get the same routine. The first runs it to its end, so nothing is left for the second
    // and "once" is logged once.
    Fiber first(routine), second(routine);
    EXPECT_EQ(TakeLog(), "once");
    EXPECT_TRUE(second.IsTerminated());
}

// ---------------------------------------------------------------- errors
namespace {
// Returns a string so that the call can stand within an expression: when it throws, the temporary
// Block passed to it has to be freed too.
std::string Throw(const Block&) { throw std::runtime_error("boom"); }

// Each level owns memory in a parameter, in locals and in a temporary when the innermost one fails.
Routine Failing(int below, bool wait, Block argument) {
    const Block local;
    const auto shared = std::make_shared<Block>(argument);
    co_yield OnExit([below, shared] { AddToLog("x" + std::to_string(below)); });
    // With wait each level spends a step of its own, so the error comes in a later step than the
    // start.
    if (wait) co_yield NextStep;
    if (below)
        co_yield Failing(below - 1, wait, local);
    else
        AddToLog(Throw(Block()) + local.text);
    AddToLog("NEVER");
}

// The compiler sees that the end is never reached. An error could then free memory twice.
Routine NeverReachesItsEnd(int below, Block argument) {
    const Block local(argument);
    co_yield OnExit([below] { AddToLog("x" + std::to_string(below)); });
    if (below) co_yield NeverReachesItsEnd(below - 1, local);
    co_yield NextStep;
    throw std::runtime_error("boom");
}
}  // namespace

TEST(Fiber, EndsWithAnErrorAndFreesEverythingOnce) {
    const std::function<Routine(int)> cases[] = {
        [](int depth) { return Failing(depth, false, {}); },
        [](int depth) { return Failing(depth, true, {}); },
        [](int depth) { return NeverReachesItsEnd(depth, {}); },
    };
    for (const auto& make : cases) {
        for (const int depth : {0, 1, 8}) {
            std::string handlers;
            // The innermost level is number 0 and ends first: a depth of 1 gives "x0 x1".
            for (int level = 0; level <= depth; ++level)
                handlers += (level ? " x" : "x") + std::to_string(level);

            Fiber manual(make(depth), FiberBucket::Manual);
            EXPECT_THROW(while (manual.Step()), std::runtime_error);
            EXPECT_EQ(TakeLog(), "");  // its owner decides what happens
            // The error alone has called no handler, so they are all still due here.
            manual.Terminate();
            EXPECT_EQ(TakeLog(), handlers);

            // In the pool nobody calls Terminate(): the handlers run during the failing pass, and
            // the error arrives as a FiberUnhandledException.
            FiberCtrl::Pool().Run(make(depth));
            // Enough for the slowest case, where each level waits once and one more step throws: a
            // depth of 1 fails in the third step.
            EXPECT_THROW(Frames(depth + 2), FiberUnhandledException);
            EXPECT_EQ(TakeLog(), handlers);
            Frames(1);
            EXPECT_EQ(Block::alive, 0);
        }
    }
}

TEST(Fiber, CallsAllHandlersEvenIfSomeThrow) {
    struct Work {
        static Routine Run(int below) {
            // Throws after logging, so the log shows that the remaining handlers of this level and
            // of the level above are still called.
            co_yield OnExit([below] {
                AddToLog("x" + std::to_string(below));
                throw std::runtime_error("handler " + std::to_string(below));
            });
            co_yield OnTerminate([below] { AddToLog("t" + std::to_string(below)); });
            if (below) co_yield Run(below - 1);
            co_yield NextStep;
        }
    };
    Fiber fiber(Work::Run(1));
    try {
        fiber.Terminate();
        ADD_FAILURE();
    } catch (const std::runtime_error& error) {
        // Terminate() passes on the first error, which is that of the innermost level, once all
        // handlers have run.
        EXPECT_STREQ(error.what(), "handler 0");
    }
    EXPECT_EQ(TakeLog(), "x0 t0 x1 t1");

    // A fiber that is destroyed throws nothing to its owner. Both errors go to the log instead,
    // with the first one, "handler 0", written last.
    RecordedLog log;
    {
        const Fiber goes(Work::Run(1));
    }
    EXPECT_EQ(TakeLog(), "x0 t0 x1 t1");
    EXPECT_EQ(log.Take(), "error fibers: handler 1\nerror fibers: handler 0\n");
}
