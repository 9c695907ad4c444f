#include "engine/motion/scene_object_animations.h"

#include "engine/node/node_tree.h"
#include "foundation/call_log.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"

#include <gtest/gtest.h>

namespace {
// Says its name in each of its steps.
struct Steps : SceneObjectAnimation {
    std::string name;
    int count = 1;
    std::function<void()> inStep = [] {};
};
struct StepsLikeOthers : Steps {};

struct StepsLogic : SceneObjectAnimationLogicBase<Steps> {
    Routine AnimateLogic(AnimationContext, Ref<Steps> steps) override {
        co_yield OnExit([name = steps->name] { AddToLog("end of " + name); });
        for (int i = 0; i < steps->count; ++i) {
            AddToLog(steps->name);
            steps->inStep();
            co_yield NextStep;
        }
    }
};

// Remembers the values that its curve gave.
struct Values : SceneObjectAnimation {
    float duration = 0;
    Curve curve;
    std::vector<float> seen;
};

struct ValuesLogic : SceneObjectAnimationLogicBase<Values> {
    Routine AnimateLogic(AnimationContext context, Ref<Values> values) override {
        co_yield AnimateCurve(context, values->duration, values->curve,
                              [values](float value) { values->seen.push_back(value); });
    }
};

struct SceneObjectAnimationsTest : testing::Test {
    SceneObjectAnimationsTest() {
        system.logicRegistry.RegisterLogic(std::make_unique<StepsLogic>());
        system.logicRegistry.RegisterLogic(std::make_unique<ValuesLogic>());
        player = system.playerFactory.CreatePlayer();
        frameClock.step = 0.05f;
        TakeLog();
    }

    Steps& AddSteps(std::string name, int count) {
        Steps& steps = records.Add<Steps>();
        steps.name = std::move(name);
        steps.count = count;
        return steps;
    }

    NodeTree tree;
    SceneObjectAnimationsSystem system;
    std::unique_ptr<ISceneObjectAnimationPlayer> player;
    Node& records = tree.CurrentScene().AddChild("Records");
    Node& node = tree.CurrentScene().AddChild("Node");
};
}  // namespace

TEST_F(SceneObjectAnimationsTest, SeveralRunOnOneNodeAndTheNewestIsSteppedFirst) {
    Node& other = tree.CurrentScene().AddChild("Other");
    player->Play(node, AddSteps("old", 2));
    player->Play(other, AddSteps("other", 1));
    player->Play(node, AddSteps("new", 5));
    player->Play(node, nullptr);
    EXPECT_EQ(TakeLog(), "");
    player->Step();
    EXPECT_EQ(TakeLog(), "new old other");
    player->Step();
    player->Step();
    EXPECT_EQ(TakeLog(), "new old end of other new end of old");
    player->Stop(node);
    EXPECT_EQ(TakeLog(), "end of new");
    EXPECT_FALSE(player->AnyRunning());
}

TEST_F(SceneObjectAnimationsTest, StepsMayStartAndStopOthers) {
    Node& stopped = tree.CurrentScene().AddChild("Stopped");
    Steps& late = AddSteps("late", 1);
    Steps& first = AddSteps("first", 1);
    first.inStep = [&] {
        player->Stop(stopped);
        player->Play(node, late);
        player->Play(stopped, late);
    };
    player->Play(node, first);
    player->Play(stopped, AddSteps("stopped", 3));
    player->Step();
    EXPECT_EQ(TakeLog(), "first");
    player->Step();
    EXPECT_EQ(TakeLog(), "late end of first late");
    first.inStep = [&] { player->Clear(); };
    player->Play(node, first);
    player->Step();
    EXPECT_EQ(TakeLog(), "end of late first end of first end of late");
    EXPECT_FALSE(player->AnyRunning());
}

TEST_F(SceneObjectAnimationsTest, CurvesAreWalkedWithTheirEndsAndLongFramesDontJump) {
    const struct {
        float duration;
        Curve curve;
        float frame;
        std::vector<float> seen;
    } cases[] = {
        {0, {}, 0.1f, {0, 0.2f, 0.4f, 0.6f, 0.8f, 1}},
        {0, Curve::Linear(0, 2, 0.1f, 4), 0.05f, {2, 3, 4}},
        {0.05f, Curve::Linear(0, 2, 0.1f, 4), 0.02f, {2, 2.8f, 3.6f, 4}},
        {0, Curve({{0, 7}}), 0.05f, {7, 7}},
    };
    for (const auto& c : cases) {
        Values& values = records.Add<Values>();
        values.duration = c.duration;
        values.curve = c.curve;
        frameClock.step = c.frame;
        player->Play(node, values);
        for (int i = 0; i < 20; ++i) player->Step();
        ASSERT_GE(values.seen.size(), c.seen.size());
        for (std::size_t i = 0; i < c.seen.size(); ++i)
            EXPECT_NEAR(values.seen[i], c.seen[i], 1e-5f);
        EXPECT_LE(values.seen.size(), c.seen.size() + 1);  // rounding may take one more step
        EXPECT_FALSE(player->AnyRunning());
    }
}

TEST_F(SceneObjectAnimationsTest, EndsWithItsTarget) {
    player->Play(node, AddSteps("steps", 9));
    player->Step();
    node.Destroy();
    player->Step();
    EXPECT_EQ(TakeLog(), "steps end of steps");
    EXPECT_FALSE(player->AnyRunning());
}

TEST_F(SceneObjectAnimationsTest, EachAnimationClassHasExactlyOneLogic) {
    EXPECT_THROW(system.logicRegistry.RegisterLogic(std::make_unique<StepsLogic>()),
                 std::logic_error);
    EXPECT_THROW(player->Play(node, records.Add<StepsLikeOthers>()), std::logic_error);
    EXPECT_FALSE(player->AnyRunning());
}

TEST_F(SceneObjectAnimationsTest, AnAutonomousPlayerStepsItselfAsLongAsSomethingRuns) {
    AutonomousAnimationPlayer alone(system.playerFactory.CreatePlayer());
    alone.Play(node, AddSteps("one", 2));
    EXPECT_EQ(TakeLog(), "one");
    alone.Play(node, AddSteps("two", 1));
    EXPECT_EQ(TakeLog(), "");
    for (int i = 0; i < 5; ++i) FiberCtrl::Step();
    EXPECT_EQ(TakeLog(), "two one end of two end of one");
    alone.Play(node, AddSteps("again", 9));
    alone.Clear();
    FiberCtrl::Step();
    EXPECT_EQ(TakeLog(), "again end of again");
}
