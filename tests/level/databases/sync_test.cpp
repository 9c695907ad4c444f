/*
 * Checks that the sync signal is raised when the main map comes on screen and again when a level
 * session ends, but not for another kind of screen. One counter runs through the whole test, so
 * each expectation builds on the one before.
 */
#include "foundation/fibers/fiber.h"
#include "foundation/flows/full_screen_instant_transition.h"
#include "foundation/flows/full_screen_manager.h"
#include "level/databases/LevelAssetDatabasesSync.h"
#include "level/session/LevelSessionData.h"

#include <gtest/gtest.h>

template <class Kind> struct ScreenOf : Kind {
    Routine ScreenAcquired() override { co_return; }
    void ScreenLost() override {}
    void ScreenReady() override {}
};

TEST(LevelDatabasesSync, ComesWithTheMainMap) {
    FullScreenInstantTransition transition;
    FullScreenManager manager(transition);
    ILevelSessionEvents levels;
    LevelAssetDatabasesSync sync(manager, levels);
    int synced = 0;
    const Connection heard = sync.Sync.Connect([&] { ++synced; });
    const auto push = [&](std::shared_ptr<IFullScreenOwner> screen) {
        // Pushing is a routine, so it is stepped to its end by hand before the count is read.
        Fiber(manager.Push(std::move(screen)), FiberBucket::Manual).StepUntilTerminated();
        return synced;
    };
    EXPECT_EQ(push(std::make_shared<ScreenOf<IFullScreenOwner>>()), 0);
    EXPECT_EQ(push(std::make_shared<ScreenOf<IMainMapState>>()), 1);
    const LevelSessionIdContainer ids;
    levels.SessionEnded.Raise(LevelSessionData(ids));
    EXPECT_EQ(synced, 2) << "the next level may follow at once";
}
