#include "engine/motion/particles.h"

#include "engine/draw/picture.h"
#include "engine/node/node_tree.h"
#include "foundation/time/clock.h"

#include <gtest/gtest.h>

namespace {
struct ParticlesTest : testing::Test {
    ParticlesTest() { effect.Clear(); }

    void Frame(float seconds) {
        frameClock.step = seconds;
        tree.Update();
        tree.DeleteDestroyed();
    }
    // Where the first particle is drawn, in the world.
    Vector2 Place() {
        DrawList list;
        list.Start(View({}, Projection::Orthographic(1000, 1000, -10, 10), {0, 0, 100, 100}));
        list.StartElement(node.WorldMatrix());
        effect.Draw(list);
        if (list.Vertices().empty()) return {-1, -1};
        const Vertex &low = list.Vertices()[0], &high = list.Vertices()[2];
        return {(low.x + high.x) / 2, (low.y + high.y) / 2};
    }

    NodeTree tree;
    Node& node = tree.CurrentScene().AddChild("Effect");
    Particles& effect = node.Add<Particles>();
};
}  // namespace

TEST_F(ParticlesTest, AreAliveUntilAllParticlesBelowHaveEnded) {
    Particles& below = node.AddChild("Below").Add<Particles>();
    effect.length = 0;
    effect.bursts = {{0, 5}};
    below.delay = 1;
    below.length = 1;
    below.rate = 10;
    below.lifetime = {0.5f, 0.5f};
    effect.Clear();
    EXPECT_FALSE(effect.IsAlive());
    effect.Play();
    EXPECT_TRUE(effect.IsAlive());
    Frame(0.25f);
    EXPECT_EQ(effect.Count(), 5u);
    EXPECT_EQ(below.Count(), 0u);
    for (int i = 0; i < 6; ++i) Frame(0.25f);
    EXPECT_EQ(effect.Count(), 0u);
    EXPECT_NEAR(double(below.Count()), 5, 1);  // ten a second, each for half a second
    for (int i = 0; i < 2; ++i) Frame(0.25f);
    EXPECT_TRUE(effect.IsAlive());
    Frame(0.5f);
    EXPECT_FALSE(effect.IsAlive());
}

TEST_F(ParticlesTest, LoopsGoOnUntilTheyAreStoppedOrCleared) {
    effect.loops = true;
    effect.length = 0.5f;
    effect.bursts = {{0.25f, 3}};
    effect.lifetime = {0.4f, 0.4f};
    effect.Play();
    for (int i = 0; i < 40; ++i) Frame(0.1f);
    EXPECT_EQ(effect.Count(), 3u);
    effect.Stop();
    EXPECT_TRUE(effect.IsAlive());
    Frame(0.5f);
    EXPECT_FALSE(effect.IsAlive());

    effect.Play();
    Frame(0.3f);
    effect.Clear();
    EXPECT_FALSE(effect.IsAlive());
    effect.Play();
    node.SetActive(false);
    EXPECT_FALSE(effect.IsAlive());  // it can't go on, so nothing should wait for it
}

TEST_F(ParticlesTest, FlyInTheSpaceOfTheirNodeOrOfAnother) {
    ASSERT_TRUE(OpenPictures(CONTENT_FOLDER "/pictures"));
    Node& board = tree.CurrentScene().AddChild("Board");
    board.scale = {10, 10, 1};
    effect.picture = &GetPicture("effects/spark");
    effect.bursts = {{0, 1}};
    effect.speed = {4, 4};
    node.position = {100, 0};
    const struct {
        Node* space;
        Vector2 place;
    } cases[] = {{nullptr, {200, 2}}, {&board, {100, 20}}};
    for (const auto& c : cases) {
        effect.space = c.space;
        node.position = {100, 0};
        effect.Clear();
        effect.Play();
        Frame(0.5f);
        node.position = {200, 0};
        EXPECT_LT(Length(Place() - c.place), 0.01f) << Place().x << ' ' << Place().y;
    }
}
