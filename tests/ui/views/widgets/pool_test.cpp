#include "engine/node/node_tree.h"
#include "ui/views/widgets/GameObjectPool.h"

#include <gtest/gtest.h>

TEST(GameObjectPool, MakesBatchesAndTakesEachCopyBackOnce) {
    Templates templates{[](const std::string&) -> std::expected<std::string, std::string> {
        return "{ children: { Star: {} } }";
    }};
    NodeTree tree;
    GameObjectPool pool(TemplatePath("Star"), 2);
    EXPECT_EQ(pool.Count(), 2);
    Node& parent = tree.CurrentScene();
    Node& first = pool.Instantiate(parent);
    pool.Instantiate(parent);
    pool.Instantiate(parent);
    EXPECT_EQ(pool.Count(), 1);
    EXPECT_TRUE(first.Active() && first.Parent() == &parent);

    first.scale = {5, 5, 5};
    pool.Destroy(&first);
    pool.Destroy(&first);
    pool.Destroy(nullptr);
    EXPECT_EQ(pool.Count(), 2);
    EXPECT_FALSE(first.Active());
    {
        const ScopedPoolInstance scoped(pool, parent);
        EXPECT_EQ(&scoped.Instance(), &first);
        EXPECT_EQ(first.scale, Vector3(1, 1, 1));
    }
    EXPECT_EQ(pool.Count(), 2);
    first.Destroy();  // by other code
    tree.DeleteDestroyed();
    pool.Instantiate(parent);
    EXPECT_EQ(pool.Count(), 0);
}
