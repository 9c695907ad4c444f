/*
 * Checks that work started with AsyncResult::Begin runs on its own. It reports progress, serves
 * several waiting routines, goes on when one of them is dropped, and lives until it has finished
 * even if nobody holds its result.
 */
#include "foundation/fibers/async_result.h"

#include "foundation/fibers/fiber.h"

#include <gtest/gtest.h>

static Routine Sew(IAsyncResultSetter<int>& setter) {
    setter.SetProgress(0.5f);
    co_yield NextStep;
    setter.SetResult(7);
}

static Routine WaitFor(std::shared_ptr<IAsyncResult<int>> result, int* found) {
    co_yield Run(result);
    *found = result->Result();
}

TEST(AsyncResult, WorkContinuesWhenAWaiterLeaves) {
    FiberCtrl::Begin();
    const auto result = AsyncResult<int>::Begin(Sew);
    // Begin has already run the work up to its first co_yield, so the progress can be read before
    // any step.
    EXPECT_FALSE(result->IsDone());
    EXPECT_EQ(result->Progress(), 0.5f);

    int found = 0, neverFound = 0;
    const Fiber waiting(WaitFor(result, &found));
    {
        const Fiber leaves(WaitFor(result, &neverFound));
    }
    for (int frame = 0; frame < 3; ++frame) FiberCtrl::Step();
    EXPECT_TRUE(result->IsDone());
    EXPECT_EQ(found, 7);
    EXPECT_EQ(neverFound, 0);

    const std::weak_ptr kept = AsyncResult<int>::Begin(Sew);
    EXPECT_FALSE(kept.expired()) << "the work keeps its result alive";
    for (int frame = 0; frame < 3; ++frame) FiberCtrl::Step();
    EXPECT_TRUE(kept.expired());

    Fiber(WaitFor(std::make_shared<InstantResult<int>>(3), &found), FiberBucket::Manual)
        .StepUntilTerminated();
    EXPECT_EQ(found, 3);
}
