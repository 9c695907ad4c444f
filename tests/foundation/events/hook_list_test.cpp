/*
 * Checks hook lists, whose InvokeAll returns a routine that runs the routines of all registered
 * hooks in turn. Fibers drive it step by step while a log records which hook has finished. The
 * cases cover the order of the hooks, a list that changes or is destroyed during a run, and a
 * variant that a hook can end early through a shared flag.
 */
#include "foundation/events/hook_list.h"

#include "foundation/call_log.h"
#include "foundation/fibers/fiber.h"

#include <gtest/gtest.h>

namespace {
Routine SayLater(std::string name, int steps) {
    while (steps--) co_yield NextStep;
    AddToLog(name);
}

auto SayAfter(std::string name, int steps) {
    return [name, steps](const std::string& word) { return SayLater(name + word, steps); };
}
}  // namespace

TEST(HookList, RunsOneAfterAnotherEachToItsEnd) {
    HookList<std::string> hooks;
    // Without FiberBucket::Manual a fiber takes its first step on construction, so the empty list
    // has already ended.
    Fiber fiber(hooks.InvokeAll("!"));
    EXPECT_TRUE(fiber.IsTerminated());

    const Connection a = hooks.Register(SayAfter("a", 2));
    const Connection none = hooks.Register([](const std::string&) { return Routine(); });
    Connection twice = hooks.Register(SayAfter("b", 0));
    const Connection b = hooks.Register(SayAfter("b", 0));
    fiber = Fiber(hooks.InvokeAll("!"), FiberBucket::Manual);
    // Hook a waits for two steps and speaks in the third. Both b hooks wait for nothing and share
    // the fourth.
    for (const char* const heard : {"", "", "a!", "b! b!"}) {
        fiber.Step();
        EXPECT_EQ(TakeLog(), heard);
    }
    // Removes only one of the two equal hooks, so "b?" is still heard once.
    twice = {};
    fiber.Start(hooks.InvokeAll("?"));
    fiber.StepUntilTerminated();
    EXPECT_EQ(TakeLog(), "a? b?");
}

TEST(HookList, FailsWhenItChangesMeanwhile) {
    HookList<> hooks;
    Connection first, second, late;
    const std::function<void()> changes[] = {
        [&] { late = hooks.Register([] { return Routine(); }); },
        [&] { second = {}; },
        [&] { first = {}; },
    };
    for (const auto& change : changes) {
        first = hooks.Register([&] {
            change();
            return SayLater("first", 0);
        });
        second = hooks.Register([] { return SayLater("NEVER", 0); });
        Fiber fiber(hooks.InvokeAll(), FiberBucket::Manual);
        // The change is noticed after the routine of the first hook has run, hence "first" in the
        // log, but before the second hook is called.
        EXPECT_THROW(fiber.Step(), std::logic_error);
        EXPECT_EQ(TakeLog(), "first");
        late = {};
    }
}

TEST(HookList, CanBeDestroyedWhileItRuns) {
    auto hooks = std::make_unique<HookList<>>();
    const Connection kept = hooks->Register([] { return SayLater("a", 1); });
    Fiber fiber(hooks->InvokeAll());
    // The fiber is already waiting inside the hook and has to finish without the list.
    hooks.reset();
    fiber.StepUntilTerminated();
    EXPECT_EQ(TakeLog(), "a");
}

TEST(BreakableHookList, StopsAfterTheHookThatBreaksOut) {
    BreakableHookList<int> hooks;
    const auto hook = [](int number, EnumeratorResult<bool> breakOut) {
        // The parameter is a copy, yet the flag reaches InvokeAll, because copies share one value.
        if (number == 1) breakOut.value = true;
        return SayLater(std::to_string(number), 0);
    };
    const Connection first = hooks.Register(hook), second = hooks.Register(hook);
    for (const auto& [number, broken, heard] :
         {std::tuple(1, false, "1"), std::tuple(2, false, "2 2"), std::tuple(3, true, "3")}) {
        EnumeratorResult<bool> breakOut;
        // A flag that is set from the start doesn't stop the first hook: it is looked at after
        // each one, so 3 is heard once.
        breakOut.value = broken;
        const Fiber fiber(hooks.InvokeAll(number, breakOut));
        EXPECT_EQ(TakeLog(), heard);
    }
}
