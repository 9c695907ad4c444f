/*
 * Checks that bags, earrings and ponytails hang down and swing as the body moves, at the first
 * frame after a jump as well as at rest. A RopeSimulation follows an anchor node in fixed steps,
 * and the bone animators turn their own nodes by it during the frame. That is why Swing pairs each
 * fixed step with a frame, while some tests leave one of the two out on purpose. Further tests
 * cover copying to another body and the console switch.
 */
#include "../person.h"
#include "foundation/console/commands.h"
#include "story/characters/animation/ropes/PhysicsBoneAnimator.h"
#include "story/characters/animation/ropes/RopeLook.h"
#include "story/characters/model/CharacterAttachment.h"
#include "story/rendering/looks/Looks.h"

#include <cmath>

namespace {
constexpr Vector3 up{0, 1, 0}, right{1, 0, 0};

struct RopesTest : OnePersonTest {
    // The switch is static, so a test that stops halfway would otherwise leave it off for the
    // tests after it.
    ~RopesTest() override { PhysicsBoneAnimator::swingingEnabled = true; }

    // Hangs something from the person's head, which moves with their breath.
    template <class T> T& Hang(Vector3 turn = {}) {
        // The node sits beside the head, so turning the head also carries it around. The given
        // turn is the rotation that it starts with.
        Node& node = Bone("code_Head_M").AddChild("Thing");
        node.position = {0.2f, 0, 0};
        node.rotation = Quaternion::FromAngles(turn);
        return node.Add<T>();
    }
    void Swing(float seconds) {
        // The frame takes over the fixed step, so that both clocks advance together. It stays so
        // after the call.
        frameClock.step = frameClock.fixedStep;
        for (float time = 0; time < seconds; time += frameClock.fixedStep) {
            tree.FixedStep();
            Frame();
        }
    }
    // Degrees between an axis of a node and a direction of the world.
    static float Between(const Node& node, Vector3 axis, Vector3 direction) {
        // Rounding can push the product of two unit vectors just past 1, for which acos has no
        // result. 57.3 turns radians into degrees.
        return std::acos(std::clamp(Dot(node.WorldRotation()(axis), direction), -1.0f, 1.0f)) *
               57.3f;
    }
};
}  // namespace

TEST_F(RopesTest, RopesAreAsLongAsTheBonesSay) {
    Node& anchor = scene.AddChild("Anchor");
    Node& follower = anchor.AddChild("Follower");
    follower.position = {0, -0.2f, 0};
    auto& bag = anchor.Add<HandbagBoneAnimator>();
    bag.followBones = {follower, {}};
    // A scale of zero hides the anchor, and no rope is made until it is visible again.
    anchor.scale = {};
    tree.FixedStep();
    EXPECT_EQ(bag.Points(), 0) << "hidden things don't swing";
    anchor.scale = {1, 1, 1};
    tree.FixedStep();
    EXPECT_EQ(bag.Points(), 3);
    // The follower hangs 0.2 below the anchor, which makes the rope 1.05 long.
    EXPECT_NEAR(bag.ropeLength, 0.2f * 3.5f / 2 * 3, 1e-4f);

    // A length of 0.3 over 3 points makes pieces of 0.1. Two of them lie between the first point
    // and the last, so at rest the end hangs 0.2 below the anchor.
    RopeSimulation rope(anchor, 0.3f, 3, 0.01f, nullptr);
    rope.Gravity = {0, -0.25f, 0};
    anchor.position = {0.05f, 0, 0};
    rope.Simulate();
    EXPECT_EQ(rope.StartPos(), anchor.position);
    EXPECT_LT(rope.EndPos().x, 0.04f) << "the end lags behind";
    for (int i = 0; i < 500; ++i) rope.Simulate();
    EXPECT_NEAR(rope.EndPos().x, 0.05f, 0.01f);
    EXPECT_NEAR(rope.EndPos().y, -0.2f, 0.01f);
    anchor.position = {3, 1, 0};
    rope.Simulate();
    EXPECT_NEAR(rope.EndPos().x, 3, 1e-4f)
        << "after a jump it hangs as if it had always been there";
    // The move of 1 is shorter than this rope, and it must count as a jump all the same.
    RopeSimulation ponytail(anchor, 1.4f, 3, 0.01f, nullptr);
    anchor.position.x += 1;
    ponytail.HangIfJumped();
    EXPECT_EQ(ponytail.EndPos().x, anchor.position.x) << "even if it's long";
}

TEST_F(RopesTest, ThingsAlwaysHangDown) {
    // Turned by 90 degrees, the earring has its right axis pointing up, so that axis is compared
    // with up below; the bag uses its own up axis.
    auto& earring = Hang<EarringBoneAnimator>({0, 0, 90});
    auto& bag = Hang<HandbagBoneAnimator>();
    Swing(0.1f);
    auto look = std::make_shared<CharacterLookAtParams>();
    Node& floor = scene.AddChild("Floor");
    floor.position = {0, 0, 1};
    look->BoneId = "head";
    look->Target = floor;
    animator.SetLookAt(look);
    Swing(4);
    // Makes sure that the head really bends; otherwise the two checks after it would prove
    // nothing.
    EXPECT_GT(Between(Bone("code_Head_M"), up, up), 15);
    EXPECT_LT(Between(earring.Owner(), right, up), 4);
    EXPECT_LT(Between(bag.Owner(), up, up), 4);

    person.rotation = Quaternion::FromAngles({0, 50, 0});
    Swing(frameClock.fixedStep);
    EXPECT_LT(Between(bag.Owner(), up, up), 1) << "turning her at once doesn't fling it";
    person.rotation = Quaternion::FromAngles({0, 90, 0});
    Swing(4);
    EXPECT_LT(Between(bag.Owner(), {0, 0, 1}, right), 6) << "it turns with her";

    person.position = {5, 0, 5};
    // There is no fixed step here, so the jump has to be noticed in the frame itself.
    Frame();
    EXPECT_LT(Between(bag.Owner(), up, up), 1) << "even in the frame in which she is placed";
}

// Attachments are added after the animator has looked for ropes, and they move after it.
TEST_F(RopesTest, CarriedThingsSwingInTheSameFrame) {
    Node& thing = scene.AddChild("Earrings");
    Node& earring = thing.AddChild("Head_M").AddChild("Left");
    earring.rotation = Quaternion::FromAngles({0, 0, 90});
    earring.Add<EarringBoneAnimator>();
    thing.Add<CharacterAttachment>().SetParent(&person);
    Swing(1);
    person.rotation = Quaternion::FromAngles({0, 0, 40});  // she leans to one side
    Frame();
    // An earring fixed to her would lean by the full 40 degrees.
    EXPECT_LT(Between(earring, right, up), 20);

    animator.SetPaused(true);
    const Quaternion held = earring.rotation;
    person.rotation = {};
    Swing(0.5f);
    // She stands upright again, but while paused the earring keeps its rotation relative to its
    // parent.
    EXPECT_EQ(earring.rotation, held);
}

TEST_F(RopesTest, PonytailsHaveALimitedAngle) {
    PonytailBoneAnimator tail;
    struct Case {
        Vector3 asked, allowed;
    };
    // Around x the tail may turn from 0 to 35 degrees, so -20 becomes 0 and 80 becomes 35. Around
    // y the limit holds both ways, and -80 becomes -35.
    for (const auto& [asked, allowed] :
         {Case{{20, 0, 0}, {20, 0, 0}}, Case{{-20, 0, 0}, {}}, Case{{80, 0, 0}, {35, 0, 0}},
          Case{{0, -20, 0}, {0, -20, 0}}, Case{{0, -80, 0}, {0, -35, 0}},
          Case{{0, 0, 80}, {0, 0, 35}}, Case{{}, {}}})
        EXPECT_GT(Similarity(tail.ClampRotation(Quaternion::FromAngles(asked)),
                             Quaternion::FromAngles(allowed)),
                  0.99999f)
            << ToText(asked);

    auto& worn = Hang<PonytailBoneAnimator>({0, 0, 90});
    Swing(1);
    EXPECT_LT(Between(worn.Owner(), right, up), 6) << "at rest it isn't twisted";
    person.rotation = Quaternion::FromAngles({0, 180, 0});
    Swing(3);
    EXPECT_LT(Between(worn.Owner(), right, up), 6);
    EXPECT_LT(Between(worn.Owner(), {0, 0, 1}, {0, 0, -1}), 8);
}

TEST_F(RopesTest, CopiedValuesUseTheNewBodysBones) {
    auto& bag = Hang<HandbagBoneAnimator>();
    Node older("Older");
    auto& other = older.Add<HandbagBoneAnimator>();
    // Bones are matched by name with those of the new body. It has no bone called Unknown, so that
    // entry is dropped and one remains.
    other.followBones = {older.AddChild("code_Neck_M"), older.AddChild("Unknown")};
    other.simulationRootSpace = older.AddChild("Chest_M");
    bag.CopyValuesFrom(person, other);
    ASSERT_EQ(bag.followBones.size(), 1u);
    EXPECT_EQ(bag.simulationRootSpace.Get(), &Bone("Chest_M"));

    auto& held = Bone("Chest_M").Add<CharacterBoneOverride>();
    // The override was added after the animator was set up, so the animator has to collect its
    // helpers again.
    animator.RefreshAnimationPostProcessors();
    held.Owner().position = {1, 2, 3};
    held.PostProcessAnimation();
    EXPECT_NE(held.Owner().position, (Vector3{1, 2, 3}));
}

TEST_F(RopesTest, RopesAreSwitchedOffAndOn) {
    Commands commands;
    Looks looks(commands);
    const RopeLook ropes(looks);
    auto& earring = Hang<EarringBoneAnimator>({0, 0, 90});
    // Runs a console line and then a frame, so that the effect shows. The text returned is empty
    // if the command succeeded.
    const auto run = [&](const char* line) {
        FiberCtrl::Pool().Run(commands.Run(line));
        Frame();
        return commands.Failure();
    };
    Swing(0.5f);
    EXPECT_EQ(ropes.Describe(), std::vector<std::string>{"rope Wrenna/Thing 2"});
    EXPECT_EQ(run("Looks.Switch ropes off"), "");
    // With swinging off, the earring keeps the rotation that it was hung with, even if the head is
    // tilted.
    Bone("code_Head_M").rotation = Quaternion::FromAngles({0, 0, 30});
    Frame();
    EXPECT_GT(Similarity(earring.Owner().rotation, Quaternion::FromAngles({0, 0, 90})), 0.99999f);
    // An unknown name fails with a message that quotes it, and that failure doesn't stick to the
    // next command.
    EXPECT_NE(run("Looks.Switch hats on").find("\"hats\""), std::string::npos);
    EXPECT_EQ(run("Looks.Switch ropes on"), "");
    EXPECT_TRUE(PhysicsBoneAnimator::swingingEnabled);
}
