/*
 * Follows the screen as it passes between owners and compares the order of calls as text. Owners,
 * the transition and three kinds of hooks write to a shared log, and most of them also wait a
 * step, so the manager has to wait for each before the next. Changes run as routines on a fiber
 * stepped by hand, instantly within a call, or as a console command stepped with all other fibers.
 */
#include "foundation/call_log.h"
#include "foundation/console/commands.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/flows/full_screen_commands.h"
#include "foundation/flows/full_screen_manager.h"

#include <gtest/gtest.h>

namespace {
// Takes the word by value, because the routine outlives the temporary strings its callers build.
Routine SayAndWait(std::string word, int steps) {
    AddToLog(word);
    while (steps--) co_yield NextStep;
}

struct LoggingOwner : IFullScreenOwner {
    std::string name;
    explicit LoggingOwner(std::string name) : name(std::move(name)) {}
    Routine ScreenAcquired() override { return SayAndWait(name + "-acquires", 1); }
    void ScreenLost() override { AddToLog(name + "-lost"); }
    void ScreenReady() override { AddToLog(name + "-ready"); }
};

std::string NameOf(const std::shared_ptr<IFullScreenOwner>& owner) {
    return owner ? dynamic_cast<LoggingOwner&>(*owner).name : "-";
}

struct LoggingTransition : IFullScreenTransition {
    Routine TransitionOut() override { return SayAndWait("out", 1); }
    Routine TransitionIn() override { return SayAndWait("in", 1); }
    // The bar marks the moment when the old picture is gone: the old owner loses the screen before
    // it, the new one acquires it after.
    void FullyOut() override { AddToLog("|"); }
};

struct FullScreenTest : testing::Test {
    FullScreenTest() {
        const auto add = [this](HookList<ChangeInfo>& hooks, std::string name) {
            // The hook keeps its own copy of the name, as it runs long after the constructor has
            // returned.
            kept.push_back(hooks.Register([name](const ChangeInfo& info) {
                return SayAndWait(name + NameOf(info.previousOwner) + NameOf(info.nextOwner), 1);
            }));
        };
        add(manager.PreChange, "pre:");
        add(manager.MidChange, "mid:");
        add(manager.PostChange, "post:");
        TakeLog();
    }

    // Steps the change to its end. The count starts at 1 for the last step, which returns false:
    // three steps that return true give 4.
    std::string Run(Routine change, int* steps = nullptr) {
        Fiber fiber(std::move(change), FiberBucket::Manual);
        int count = 1;
        for (; fiber.Step(); ++count) {
        }
        if (steps) *steps = count;
        return TakeLog();
    }

    // The manager refers to the transition, so the transition is declared first and outlives it.
    LoggingTransition transition;
    FullScreenManager manager{transition};
    std::vector<Connection> kept;
    std::shared_ptr<IFullScreenOwner> a = std::make_shared<LoggingOwner>("a"),
                                      b = std::make_shared<LoggingOwner>("b");
};
}  // namespace

TEST_F(FullScreenTest, HandsTheScreenOver) {
    int other = 0, same = 0;
    EXPECT_EQ(Run(manager.Push(a)), "pre:-a out | mid:-a a-acquires in post:-a a-ready");
    EXPECT_EQ(Run(manager.Push(b), &other),
              "pre:ab out a-lost | mid:ab b-acquires in post:ab b-ready");
    EXPECT_EQ(Run(manager.ChangeToSameScreen(), &same),
              "pre:bb out b-lost | mid:bb b-acquires in post:bb b-ready");
    EXPECT_EQ(same, other + 1);  // an owner that stays waits a frame before it gets the screen back
    EXPECT_EQ(Run(manager.Pop()), "pre:ba out b-lost | mid:ba a-acquires in post:ba a-ready");
    // With no next owner, nobody acquires the screen or becomes ready, but the hooks and the
    // transition still run.
    EXPECT_EQ(Run(manager.Pop()), "pre:a- out a-lost | mid:a- in post:a-");
    EXPECT_EQ(Run(manager.Pop()), "");
}

TEST_F(FullScreenTest, ChangesInstantlyWithoutHooks) {
    manager.PushInstantly(a);
    EXPECT_EQ(TakeLog(), "| a-acquires a-ready");
    manager.PushInstantly(b);
    EXPECT_EQ(TakeLog(), "a-lost | b-acquires b-ready");
    manager.PopInstantly();
    EXPECT_EQ(TakeLog(), "b-lost | a-acquires a-ready");
    manager.PopInstantly();
    // The stack is already empty, so this second call adds nothing to the log.
    manager.PopInstantly();
    EXPECT_EQ(TakeLog(), "a-lost |");
}

TEST_F(FullScreenTest, ChangesTheTopInTheMiddleAndTheStackAtOnce) {
    Fiber fiber(manager.Push(a), FiberBucket::Manual);
    // One step brings Push only as far as its first hook: a is in the stack, but not yet on top.
    fiber.Step();
    EXPECT_EQ(manager.Top(), nullptr);
    EXPECT_EQ(Run(manager.Pop()), "pre:-a");  // comes from Push: without a top, Pop does nothing
    fiber.StepUntilTerminated();
    // The Push under way still finishes with a on top, although Pop came in between.
    EXPECT_EQ(manager.Top(), a);
}

TEST_F(FullScreenTest, RemovesTheLowestPlaceOfAnOwner) {
    // From the bottom the stack is a, b, a. The first pop takes the lowest a and leaves b, a, so a
    // loses the screen and gets it back; the second leaves b.
    for (const auto& owner : {a, b, a}) manager.PushInstantly(owner);
    TakeLog();
    manager.PopInstantly();
    EXPECT_EQ(TakeLog(), "a-lost | a-acquires a-ready");
    manager.PopInstantly();
    EXPECT_EQ(manager.Top(), b);
}

TEST_F(FullScreenTest, CanBePrepared) {
    manager.PrepareStackWithoutNotifications({a, b});
    EXPECT_EQ(TakeLog(), "");
    EXPECT_THROW(manager.PrepareStackImmediately({}), std::invalid_argument);
    // The last owner of the list is the top, and the refused empty list has changed nothing.
    EXPECT_EQ(manager.Top(), b);
    manager.PrepareStackImmediately({b, a});
    // Only the new top is told; b is not told that it lost the screen.
    EXPECT_EQ(TakeLog(), "a-acquires a-ready");
}

TEST_F(FullScreenTest, ChangesToTheSameScreenByCommand) {
    Commands commands;
    AddFullScreenCommands(commands, manager);
    manager.PushInstantly(a);
    TakeLog();
    const std::string line = "FullScreenManager.ChangeToSameScreen";
    const Fiber first(commands.Run(line));
    FiberCtrl::Step();
    EXPECT_EQ(TakeLog(), "pre:aa out");
    const Fiber second(commands.Run(line));  // ends the first
    // More steps than one change needs. The log then shows a single full change, so the first
    // command did not go on.
    for (int i = 0; i < 10; ++i) FiberCtrl::Step();
    EXPECT_EQ(TakeLog(), "pre:aa out a-lost | mid:aa a-acquires in post:aa a-ready");
    EXPECT_TRUE(first.IsTerminated() && second.IsTerminated());
}
