/*
 * Checks the object pool that hands out copies of named originals and takes them back for reuse.
 * The first test follows single nodes through spawning, recycling and destruction, the second
 * works on whole pools and on a delayed recycling that runs in a fiber. Nodes that were destroyed
 * stay in the tree until DeleteDestroyed runs, so the tests call it before they look at the
 * effect.
 */
#include "engine/node/node_tree.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"
#include "minigames/tilematch/view/ObjectPoolManager.h"

#include <gtest/gtest.h>

using namespace tiles;

namespace {
std::string ErrorOf(auto deed) {
    try {
        deed();
    } catch (const std::runtime_error& error) {
        // Other kinds of exceptions pass through and fail the test. A deed that throws nothing
        // gives an empty string.
        return error.what();
    }
    return "";
}
}  // namespace

TEST(ObjectPool, ReusedObjectsAreReset) {
    NodeTree tree;
    Node& scene = tree.AddScene("Table");
    Node original("Thread");
    original.scale = {2, 2, 2};
    GameDataAsset assets;
    assets.PushObject("Thread", &original);
    ObjectPoolManager pool(assets, scene);

    Node& first = pool.Spawn("Thread", scene, {1, 2});
    Node& second = pool.Spawn("Thread", scene);
    EXPECT_EQ(first.position, Vector3(1, 2));
    // Spoils the copy, so that the next spawn has to bring back the original's scale of 2.
    first.scale = {9, 9, 9};
    pool.Recycle(first);
    EXPECT_FALSE(first.Active());
    EXPECT_EQ(pool.CountPooled("Thread"), 1);
    EXPECT_EQ(pool.CountSpawned("Thread"), 1);
    EXPECT_EQ(ErrorOf([&] { pool.Recycle(first); }),
              "Can't recycle object Thread, maybe you already recycled it!");
    EXPECT_EQ(&pool.Spawn("Thread", scene), &first);
    EXPECT_EQ(first.scale, original.scale);

    pool.Recycle(second);
    // The first node is out again, so this one is the only copy left in the pool, and the next
    // spawn meets it.
    second.Destroy();
    tree.DeleteDestroyed();
    EXPECT_TRUE(pool.Spawn("Thread", scene).Active()) << "destroyed copies are skipped";
    EXPECT_EQ(pool.CountPooled("Nobody"), 0);
    EXPECT_EQ(ErrorOf([&] { pool.Spawn("Nobody", scene); }),
              "Data assets does not contain: Nobody");
    EXPECT_EQ(ErrorOf([&] { assets.PushObject("Thread", &original); }),
              "Thread has already existed!!!");
}

TEST(ObjectPool, TakesBackAndDestroysManyAtOnce) {
    // The clock is global and pass changes its step, so the test starts from a fresh one.
    frameClock = {};
    FiberCtrl::Begin();
    NodeTree tree;
    Node& scene = tree.AddScene("Table");
    const Node thread("Thread"), pop("Pop");
    GameDataAsset assets;
    assets.PushObject("Thread", &thread);
    assets.PushObject("Pop", &pop);
    ObjectPoolManager pool(assets, scene);

    pool.CreatePool("Thread", 2);
    EXPECT_EQ(pool.CountPooled("Thread"), 2);
    // Two come from the prepared pool and the third is a new copy, which makes three pooled ones
    // after RecycleAll.
    for (int i = 0; i < 3; ++i) pool.Spawn("Thread", scene);
    Node& popping = pool.Spawn("Pop", scene);
    pool.RecycleAll("Thread");
    EXPECT_EQ(pool.CountAllPooled(), 3);
    EXPECT_EQ(pool.GetSpawned("Pop"), ObjectPoolManager::Objects{popping});

    Fiber later;
    later.Start(pool.RecycleLater(popping, 0.5f));
    const auto pass = [] {
        frameClock.step = 0.3f;
        FiberCtrl::Step();
    };
    // One pass makes 0.3 of the 0.5 seconds. Three make 0.9, which is enough even if the fiber's
    // first step doesn't count.
    pass();
    EXPECT_TRUE(popping.Active());
    pass();
    pass();
    EXPECT_FALSE(popping.Active());

    // The reference tells whether the node still exists: CleanUpPooled destroys just the waiting
    // copies, DestroyPool also those that are out.
    const Ref<Node> out = pool.Spawn("Thread", scene);
    pool.CleanUpPooled("Thread");
    EXPECT_EQ(pool.CountPooled("Thread"), 0);
    EXPECT_TRUE(out);
    pool.DestroyPool("Thread");
    tree.DeleteDestroyed();
    EXPECT_FALSE(out);
    EXPECT_TRUE(pool.Spawn("Thread", scene).Active()) << "it starts again";
}
