/*
 * Checks how bones are found by name, and how looking, bone rotators and blinking act on the head
 * and the lids. The tests move a target node or change shared parameters, let frames run, and then
 * read the bones' local rotations back. Some checks follow a call directly, with no frame in
 * between, to show that the call itself has the effect.
 */
#include "person.h"

namespace {
struct BonesTest : OnePersonTest {
    // Degrees to the side: a target at {5, 1, 5} gives 45 and one at {-5, 1, 5} gives -45.
    float HeadTurn() { return Bone("code_Head_M").rotation.Angles().y; }
    // The animator shares the returned parameters, so a test can change Weight later without
    // another SetLookAt.
    std::shared_ptr<CharacterLookAtParams> LookAt(const char* group, Vector3 place) {
        target.position = place;
        auto look = std::make_shared<CharacterLookAtParams>();
        look->BoneId = group;
        look->Target = target;
        animator.SetLookAt(look);
        return look;
    }
    Node& target = scene.AddChild("Target");
};
}  // namespace

TEST_F(PersonTest, BonesAreFoundByTheirNames) {
    // Case, a prefix up to the colon, "code_" and the side suffix don't count:
    // "wrenna_rig:code_Head_M" gives "head". Words in the middle stay, as in "brow_inner".
    for (const auto& [bone, group] : {std::pair{"Code_Eye_L", "eye"},
                                      {"code_eye_r", "eye"},
                                      {"code_Head", "head"},
                                      {"wrenna_rig:code_Head_M", "head"},
                                      {"code_Brow_Inner_L", "brow_inner"},
                                      {"code_jaw", "jaw"}})
        EXPECT_EQ(CharacterBones::GetCodeBoneGrouping(bone), group);

    Node& node = scene.AddChild("Puppet");
    CharacterBones bones(node);
    EXPECT_TRUE(bones.GetAllBonesIds().empty());
    Node& root = node.AddChild("x_basefloor");
    root.AddChild("L_EyeLid_Upper").AddChild("Code_Eye_L");
    root.AddChild("Code_Eye_R");
    root.AddChild("hidden").SetActive(false);
    bones.InitializeCodeBones();
    EXPECT_EQ(bones.BonesOfGroup("eye"), (std::vector<std::string>{"Code_Eye_L", "Code_Eye_R"}));
    // A full bone name stands for its whole group here, so one eye's name finds both eyes.
    EXPECT_EQ(bones.BonesOfGroup("CODE_EYE_R").size(), 2u);
    EXPECT_EQ(bones.TryBoneSearch("EYELID")->name, "L_EyeLid_Upper");
    // FindBone needs the exact case, unlike the group lookup and the search by a part of the name
    // above.
    EXPECT_EQ(bones.FindBone("code_eye_r"), nullptr);
    EXPECT_EQ(bones.FindBone("hidden"), nullptr);
    EXPECT_FALSE(bones.FindBone("") || bones.TryBoneSearch(""));
    EXPECT_EQ(bones.GetAllBonesIds().size(), 5u);
}

TEST_F(BonesTest, HeadsTurnToWhatTheyLookAt) {
    const auto look = LookAt("head", {5, 1, 5});
    Wait(2);
    EXPECT_NEAR(HeadTurn(), 45, 2);
    target.position = {-5, 1, 5};
    Wait(2);
    EXPECT_NEAR(HeadTurn(), -45, 2) << "it follows";

    // Half the weight gives half the turn: -45 * 0.5 = -22.5.
    look->Weight = 0.5f;
    Wait(2);
    EXPECT_NEAR(HeadTurn(), -22.5f, 2);
    look->Weight = 1;
    target.position = {1, 1, -5};  // behind the person
    Wait(3);
    EXPECT_LT(std::abs(HeadTurn()), 75);
    EXPECT_GT(std::abs(HeadTurn()), 20);

    const float before = HeadTurn();
    // The direction has no horizontal part now, so the head must keep the turn it had.
    target.position = Bone("code_Head_M").WorldPosition() + Vector3{0, 1, 0};
    Wait(0.5f);
    EXPECT_NEAR(HeadTurn(), before, 1) << "straight above is no direction to turn to";

    target.Destroy();
    Wait(1);
    EXPECT_TRUE(animator.ActiveLookats().empty());
    EXPECT_LT(std::abs(HeadTurn()), 5) << "the clip moves her head again";
}

TEST_F(BonesTest, HeadReturnsToTheIdlePoseAfterLooking) {
    animator.SetIdleAnimationOverride("sew", CharacterAnimationLayer::Primary);
    Wait(1);
    const Quaternion bent = Bone("code_Head_M").rotation;
    LookAt("head", {0, 1, 5});
    Wait(2);
    target.Destroy();
    Quaternion before = Bone("code_Head_M").rotation;
    // Forty frames of 0.05 seconds give the head two seconds to come back, and no single frame may
    // make it snap.
    for (int i = 0; i < 40; ++i) {
        Frame();
        const Quaternion now = Bone("code_Head_M").rotation;
        EXPECT_GT(Similarity(before, now), 0.9985f) << "at most 6 degrees per frame";
        before = now;
    }
    EXPECT_GT(Similarity(before, bent), 0.99f);
}

TEST_F(BonesTest, LookingBehindKeepsTheSameSide) {
    // Zero is straight ahead, so 190 is the same place as -170. The nearer shoulder changes at
    // 180, and a target that wavers around it must not make the head swing from side to side.
    const auto lookAt = [&](float degrees) {
        target.position = Quaternion::FromAngles({0, degrees, 0})({0, 1, 5});
    };
    LookAt("head", {});
    lookAt(170);
    Wait(2);
    for (const float degrees : {190.0f, 170.0f, 200.0f, 178.0f, 182.0f}) {
        lookAt(degrees);
        for (int i = 0; i < 20; ++i) {
            Frame();
            ASSERT_GT(HeadTurn(), 30) << degrees;
        }
    }
    // 230 is the same as -130, which is 100 degrees less to turn, so here changing sides is right.
    // From that side 170 counts as -190, too little beyond 180 to change back.
    lookAt(230);
    Wait(2);
    EXPECT_LT(HeadTurn(), -30) << "the other shoulder is much nearer";
    lookAt(170);
    Wait(1);
    EXPECT_LT(HeadTurn(), -30);
}

TEST_F(BonesTest, BoneRotatorOverridesLookingAt) {
    LookAt("code_Head_M", {5, 1, 5});
    CharacterBoneRotatorParams down;
    // The look names the bone and the rotator names its group, yet both act on the same head, and
    // the rotator wins.
    down.BoneId = "head";
    down.TargetLocalRotation = Quaternion::FromAngles({30, 0, 0});
    animator.SetBoneRotator(down);
    Wait(1.1f);
    EXPECT_GT(Similarity(Bone("code_Head_M").rotation, Quaternion::FromAngles({30, 0, 0})),
              0.9999f);
    animator.RemoveBoneRotator("head");
    // No frame has run since the removal, so the head still has the rotator's pose, which has no
    // sideways turn.
    EXPECT_NEAR(HeadTurn(), 0, 0.1f);
    Wait(1);
    EXPECT_GT(HeadTurn(), 30) << "she still looks there";
    animator.Reset();
    EXPECT_NEAR(HeadTurn(), 0, 0.1f);

    animator.StopLookAt("tail", true);  // only logs a warning
    down.BoneId = "tail";
    animator.SetBoneRotator(down);
}

TEST_F(BonesTest, EyesBlinkAutomatically) {
    auto& eyes = *person.Find<CharacterBlinkAnimator>();
    const auto closed = [this] { return Bone("code_Lid_L").rotation.Angles().x; };
    // Returns the widest angle of the lid in this time, because a single reading could miss a
    // short blink.
    const auto most = [&](float seconds) {
        float angle = 0;
        for (float time = 0; time < seconds; time += frameClock.step) {
            Frame();
            angle = std::max(angle, closed());
        }
        return angle;
    };
    EXPECT_LT(most(2), 1);
    eyes.EnableAutoBlink = true;
    // Blinks are set one second apart, so 1.5 seconds are sure to contain one.
    EXPECT_GT(most(1.5f), 50);
    eyes.EnableAutoBlink = false;
    Wait(0.3f);
    EXPECT_LT(closed(), 1);

    animator.SetPaused(true);  // no clip opens the eyes
    eyes.StartBlink();
    EXPECT_GT(most(0.3f), 50);
    EXPECT_LT(closed(), 1);
    animator.SetPaused(false);

    auto look = LookAt("eye", {1, 1, 5});
    EXPECT_FALSE(eyes.IsBlinking());
    // The trigger is read in SetLookAt, which starts the blink before the next frame.
    look->TriggerBlink = true;
    animator.SetLookAt(look);
    EXPECT_TRUE(eyes.IsBlinking());
    eyes.ForceFullBlink = true;
    Wait(1);
    EXPECT_GT(closed(), 50);
}
