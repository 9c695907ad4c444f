/*
 * Registers two pieces of work, each a name with a condition, and steps a fiber that waits until
 * none of them is running.
 */
#include "foundation/flows/running_work.h"

#include "foundation/fibers/fiber.h"

#include <gtest/gtest.h>

TEST(RunningWork, IsWaitedForUntilItsOwnerIsGone) {
    bool isLoading = true;
    auto loading = RunningWork::Add("loading", [&] { return isLoading; });
    const auto idle = RunningWork::Add("idle", [] { return false; });
    EXPECT_EQ(RunningWork::First(), "loading");

    Fiber waiting(RunningWork::WaitUntilIdle(), FiberBucket::Manual);
    const auto framesToRest = [&] {
        // The cap ends the count when the wait doesn't finish, so 100 means "still waiting" and a
        // small number means "idle".
        int frames = 0;
        while (frames < 100 && waiting.Step()) ++frames;
        return frames;
    };
    EXPECT_EQ(framesToRest(), 100);
    isLoading = false;
    EXPECT_LT(framesToRest(), 10);

    isLoading = true;
    EXPECT_EQ(RunningWork::First(), "loading");
    // The condition still holds here, so it's giving up the handle that takes the work off the
    // list.
    loading.reset();
    EXPECT_EQ(RunningWork::First(), "");
}
