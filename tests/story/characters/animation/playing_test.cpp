/*
 * Plays, queues, pauses and interrupts animations on one person and checks which clips are shown,
 * for how long, and how they mix with walking. CharacterAnimator takes the calls and keeps a queue
 * for a layer; running frames moves it on, and the tests read the outcome from the skeleton's
 * current clips and bones. For walking, they write the state and target into CharacterRootMotion's
 * motion by hand, and the animator picks them up in the next frame.
 */
#include "foundation/fibers/fiber.h"
#include "person.h"

#include <set>

using enum CharacterAnimationLayer;

namespace {
// Has a name and a length but no content, which is enough to test order and timing.
SharedClip ClipOf(const char* name, float length, bool loops = false) {
    return std::make_shared<SkeletonClip>(SkeletonClip{name, length, loops, {}, {}});
}

struct PlayingTest : OnePersonTest {
    PlayingTest() {
        // These are the in, main and out clips that the person's kneel animation names.
        skeleton.AddClips({ClipOf("sink", 0.5f), ClipOf("kneel", 2, true), ClipOf("rise", 0.5f)});
    }
    // All clips that the body plays within this time.
    std::string Shown(float seconds) {
        std::string all, last;
        for (float time = 0; time < seconds; time += frameClock.step) {
            Frame();
            const std::string now = skeleton.Current(0).name;
            // A name is added when it differs from the frame before, so a loop counts once, and so
            // does a clip that follows itself.
            if (now != last) all += (all.empty() ? "" : " ") + now;
            last = now;
        }
        return all;
    }
    std::string Queued() const {
        std::string all;
        for (const CharacterAnimationQueueEntry& entry : animator.Queue(Primary).Entries())
            all += (all.empty() ? "" : " ") + entry.ClipName();
        return all;
    }
};
}  // namespace

TEST_F(PlayingTest, OneClipFollowsAnother) {
    EXPECT_EQ(Shown(0.2f), "idle");
    animator.PlayAnimation("kneel", Primary);
    // The out clip isn't queued yet; rise appears below, once wave has been queued behind the
    // loop.
    EXPECT_EQ(Queued(), "sink kneel");
    EXPECT_EQ(Shown(5), "sink kneel") << "it loops until something follows";
    animator.QueueAnimation("wave", Primary);
    EXPECT_EQ(Shown(3), "rise wave idle") << "the loop had lasted long enough";

    // Without its out animation, kneel gives way to wave directly and no rise is queued.
    animator.PlayAnimation("kneel", Primary,
                           {.allowInAnimation = false, .allowOutAnimation = false});
    animator.PlayAnimation("wave", Primary);
    EXPECT_EQ(Queued(), "wave");
    // An unknown name must leave the queue as it is.
    animator.PlayAnimation("unheard of", Primary);
    EXPECT_EQ(Queued(), "wave");
    // The wave takes 1.8 seconds and the delay 1, so after 2.5 seconds the delay still has 0.3 to
    // go. Then kneel ends by its custom duration, and with nothing queued behind it there is no
    // rise before idle.
    animator.QueueDelay(Primary, 1);
    animator.QueueAnimation("kneel", Primary, {.customDuration = 1});
    EXPECT_EQ(Shown(2.5f), "wave") << "nothing else is shown while it waits";
    EXPECT_EQ(Shown(3), "wave sink kneel idle");
}

TEST_F(PlayingTest, WaitsTakeAsLongAsTheClips) {
    // The time is the custom duration, or else the clip's 1.8 seconds, divided by the speed: 3 / 2
    // = 1.5. A speed of 0 counts as 1. The tolerance below allows for two frames of 0.05.
    const struct {
        AnimationPlayback how;
        float seconds;
    } cases[] = {{{}, 1.8f},
                 {{.speedMultiplier = 2}, 0.9f},
                 {{.speedMultiplier = 0}, 1.8f},
                 {{.speedMultiplier = 2, .customDuration = 3}, 1.5f}};
    for (const auto& [how, seconds] : cases) {
        const Fiber wait(animator.PlayAnimationAndWait("wave", Primary, how));
        float time = 0;
        for (; !wait.IsTerminated() && time < 5; time += frameClock.step) Frame();
        EXPECT_NEAR(time, seconds, 0.11f) << how.speedMultiplier;
    }
    // Clips before the main one are part of the duration.
    animator.PlayAnimation("kneel", Primary);
    // Of these 3 seconds sink takes 0.5, which leaves 2.5 for the loop.
    animator.SetMainDurations(3);
    EXPECT_NEAR(animator.Queue(Primary).GetQueueDuration(), 3, 0.11f);
    animator.PlayAnimation("wave", Primary);
    animator.SetMainDurations(5);
    EXPECT_NEAR(animator.Queue(Primary).GetQueueDuration(), 1.8f, 0.01f) << "it can't take longer";
}

TEST_F(PlayingTest, PeopleIdleWhenNothingIsPlaying) {
    Wait(0.2f);
    EXPECT_TRUE(animator.IsIdling());
    EXPECT_EQ(animator.GetCurrentAnimation(Primary), "idle");
    animator.SetIdleAnimationOverride("kneel", Primary);
    // An idle animation starts with its main clip, so sink isn't shown.
    EXPECT_EQ(skeleton.Current(0).name, "kneel") << "in the same call";
    // The face has its own layer, but a smile there is enough to end idling.
    animator.PlayAnimation("smile", Secondary);
    EXPECT_FALSE(animator.IsIdling());
    EXPECT_EQ(skeleton.Current(1).name, "smile");
    Wait(2.5f);
    EXPECT_EQ(skeleton.Current(1).name, "emptyAnimation");
    animator.Reset();
    Frame();
    EXPECT_EQ(skeleton.Current(0).name, "idle");
    EXPECT_TRUE(animator.IsIdling());
}

TEST_F(PlayingTest, AnimationContinuesAfterAPause) {
    animator.PlayAnimation("wave", Primary);
    Wait(0.5f);
    // Switching the person off and on must not restart the clip: 0.5 of 1.8 seconds is a share of
    // about 0.28.
    person.SetActive(false);
    person.SetActive(true);
    EXPECT_EQ(skeleton.Current(0).name, "wave");
    EXPECT_NEAR(skeleton.Current(0).share, 0.3f, 0.05f);

    Frame();
    const Quaternion arm = Bone("Arm_R").rotation;
    animator.SetPaused(true);
    // This is longer than the whole clip, so wave can only still be there afterwards if its time
    // stood still.
    Wait(3);
    EXPECT_EQ(Bone("Arm_R").rotation, arm);
    animator.SetPaused(false);
    Frame();
    EXPECT_EQ(skeleton.Current(0).name, "wave");
    EXPECT_GT(Similarity(Bone("Arm_R").rotation, arm), 0.95f);
}

// A spoken line moves the mouth. Between two sounds, the mouth shows the face's expression.
TEST_F(PlayingTest, LipsMoveOverAnyExpression) {
    animator.SetAnimations(
        {{.AnimationName = "worried", .MainClipName = "worried", .MainClipIsLooping = true},
         {.AnimationName = "speak", .MainClipName = "speak", .MainClipIsLooping = true}});
    animator.PlayAnimation("worried", Secondary);
    // Collects every mouth shown within 20 frames, because the shapes alternate and a single frame
    // would show just one of them.
    const auto mouths = [&] {
        std::set<std::string> shown;
        for (int i = 0; i < 20; ++i) {
            Frame();
            shown.insert(person.Find<Model>()->Mouth());
        }
        return shown;
    };
    animator.SetSpeaking(true);
    EXPECT_EQ(mouths(), (std::set<std::string>{"open", "round", "worried"}));
    animator.SetSpeaking(false);
    EXPECT_EQ(mouths(), std::set<std::string>{"worried"});
}

// ---------------------------------------------------------------- walking
TEST_F(PlayingTest, AnimationsStartRightAfterWalking) {
    MoveableMotion& motion = person.Find<CharacterRootMotion>()->Motion();
    // Leaves the state at Idle without running a frame, so the next call reaches an animator that
    // still believes it is walking. Both playing and queueing must then start at once instead of
    // waiting for the walk to end.
    const auto arrive = [&] {
        motion.MoveableState = MoveableState::TurningWithoutMove;
        Frame();
        EXPECT_TRUE(animator.IsMoving());
        motion.MoveableState = MoveableState::Idle;
    };
    arrive();
    animator.PlayAnimation("wave", Primary);
    EXPECT_EQ(Shown(0.5f), "wave");
    arrive();
    animator.QueueAnimation("wave", Primary);
    EXPECT_EQ(Shown(0.5f), "wave");
}

TEST_F(PlayingTest, FeetDontSlideWhileWalking) {
    MoveableMotion& motion = person.Find<CharacterRootMotion>()->Motion();
    Wait(0.2f);
    motion.MoveableState = MoveableState::Moving;
    motion.TargetPosition = {0, 0, 50};
    Wait(0.5f);
    EXPECT_EQ(animator.GetCurrentAnimation(Primary), "walk_loop");
    const Vector3 start = person.position;
    float slid = 0;
    int still = 0;
    constexpr int frames = 60;
    for (int i = 0; i < frames; ++i) {
        // The feet are measured before the frame and again after both the clip and the body have
        // moved. For the lower foot the two movements should cancel out; what remains is added up
        // as sliding.
        const Vector3 left = Bone("Foot_L").WorldPosition(), right = Bone("Foot_R").WorldPosition();
        Frame();
        const float step = person.Find<CharacterRootMotion>()->DistanceThisFrame();
        person.position.z += step;
        still += step == 0;
        const Vector3 newLeft = Bone("Foot_L").WorldPosition(),
                      newRight = Bone("Foot_R").WorldPosition();
        if (step > 0)
            slid += std::abs(newLeft.y < newRight.y ? newLeft.z - left.z : newRight.z - right.z);
    }
    EXPECT_GT(person.position.z - start.z, 1);
    EXPECT_LT(slid, 0.02f);
    EXPECT_LE(still, 4) << "only where a clip starts again";

    // So close to the target the person idles, even though the state still says Moving.
    motion.TargetPosition = person.position + Vector3{0, 0, 0.04f};
    Frame();
    EXPECT_EQ(skeleton.Current(0).name, "idle");
    EXPECT_FALSE(animator.IsMoving());
}

TEST_F(PlayingTest, TurnsAreAsLongAsTheirClips) {
    MoveableMotion& motion = person.Find<CharacterRootMotion>()->Motion();
    motion.MoveableState = MoveableState::StartTransiton;
    motion.StartTransitionAnimation = "wave";
    motion.TargetPosition = {0, 0, 50};
    motion.WillEndTransition = true;
    Frame();
    EXPECT_EQ(skeleton.Current(0).name, "wave");
    // The speed is one over the turn's length, here 1.7 seconds. By the same measure, the 10 at
    // the end of this test is a tenth of a second.
    EXPECT_NEAR(motion.TurnAnimationSpeed, 1 / 1.7f, 0.001f);
    motion.MoveableState = MoveableState::Moving;
    Frame();
    EXPECT_EQ(skeleton.Current(0).name, "walk_loop");
    motion.MoveableState = MoveableState::EndTransiton;
    motion.EndTransitionAnimation = "wave";
    motion.MoveAnimationSpeed = 0;
    Frame();
    EXPECT_NEAR(motion.TurnAnimationSpeed, 10, 0.001f);
}

TEST_F(PlayingTest, FeetDontMoveWhileIdle) {
    for (const char* const clip : {"idle", "talk", "think", "laugh", "wave"}) {
        // The skeleton is driven directly, without the animator or the tree. Pose is needed before
        // measuring, or the feet would still stand as in the clip before.
        skeleton.Play(clip, 0);
        skeleton.Pose();
        const Vector3 left = Bone("Foot_L").WorldPosition(), right = Bone("Foot_R").WorldPosition();
        float most = 0;
        for (int i = 0; i < 80; ++i) {
            skeleton.OnUpdate();
            skeleton.Pose();
            // Compares with the first pose and not with the last frame, so that a slow drift
            // counts as well.
            most = std::max({most, Length(Bone("Foot_L").WorldPosition() - left),
                             Length(Bone("Foot_R").WorldPosition() - right)});
        }
        EXPECT_LT(most, 0.003f) << clip;
    }
}
