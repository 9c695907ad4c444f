#include "cloud/content/SystemContentLoader.h"
#include "foundation/fibers/fiber_ctrl.h"

#include <chrono>
#include <gtest/gtest.h>
#include <thread>

namespace {
struct ContentLoaderTest : testing::Test {
    ContentLoaderTest() { FiberCtrl::Begin(); }

    // Notes each step that it takes.
    Routine Work(std::string name, int steps) {
        for (int i = 1; i <= steps; ++i) {
            told += name + std::to_string(i) + " ";
            if (i < steps) co_yield NextStep;
        }
    }
    static Routine Sleep() {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        co_return;
    }
    std::string TakeLog() { return std::exchange(told, {}); }

    struct Configuration : ISystemContentLoaderConfiguration {
        bool RunTasksInParallel() const override { return parallel; }
        bool parallel = false;
    } configuration;
    std::string told;
};
}  // namespace

TEST_F(ContentLoaderTest, RunsInitializersInTheirOrderAndOnlyOnce) {
    SystemContentLoader loader(configuration);
    EXPECT_EQ(loader.NumTasks(), 0);
    loader.RegisterInitializer("a", Work("a", 2));
    loader.RegisterInitializer("b", Work("b", 1));
    {
        Fiber first(loader.Run(), FiberBucket::Manual);
        first.Step();
        EXPECT_EQ(TakeLog(), "a1 ");
        EXPECT_EQ(loader.CompleteTasks(), 0);
    }
    loader.RegisterInitializer("c", Work("c", 1));
    loader.RegisterInitializer("slow", Sleep());
    Fiber second(loader.Run(), FiberBucket::Manual);  // continues where the first one stopped
    while (second.Step()) {
    }
    EXPECT_EQ(TakeLog(), "a2 b1 c1 ");
    EXPECT_EQ(loader.CompleteTasks(), 4);
    EXPECT_FALSE(loader.Report().contains("slow Took 0ms"));
    EXPECT_TRUE(
        loader.Report().starts_with("-- System Content Loader Report --\nTotal duration: "));
    second.Start(loader.Run());
    while (second.Step()) {
    }
    EXPECT_EQ(TakeLog(), "");
    EXPECT_TRUE(loader.Report().contains("slow Took 0ms"))
        << "nothing was left to load in the second run: " << loader.Report();
}

TEST_F(ContentLoaderTest, CanRunTasksInParallel) {
    configuration.parallel = true;
    SystemContentLoader loader(configuration);
    loader.RegisterInitializer("a", Work("a", 2));
    loader.RegisterInitializer("b", Work("b", 2));
    Fiber run(loader.Run(), FiberBucket::Manual);
    while (run.Step()) {
    }
    EXPECT_EQ(TakeLog(), "a1 b1 a2 b2 ");
}

TEST_F(ContentLoaderTest, BackgroundTasksWaitUntilThePauseIsOver) {
    BackgroundTaskControl control;
    BackgroundTaskRunner runner(control);
    runner.AddTask("a", Work("a", 2));
    FiberCtrl::Step();
    EXPECT_EQ(TakeLog(), "");
    control.SetPaused(false);
    runner.AddTask("b", Work("b", 1));
    EXPECT_EQ(TakeLog(), "");
    FiberCtrl::Step();
    EXPECT_EQ(TakeLog(), "a1 b1 ");
    FiberCtrl::Step();
    FiberCtrl::Step();
    EXPECT_EQ(TakeLog(), "a2 ");
    runner.AddTask("c", Work("c", 1));  // nothing else is running, so it starts at once
    EXPECT_EQ(TakeLog(), "c1 ");
}
