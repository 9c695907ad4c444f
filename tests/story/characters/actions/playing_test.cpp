/*
 * Plays records that animate a person and checks both layers, the body on Primary and the face on
 * Secondary. The tests step the scene's fiber and pass the frames themselves, so they can measure
 * how long a record waits and look at the layers in between. The last test needs no scene and
 * checks how animations are found in their categories.
 */
#include "analytics/events/RecordingAnalytics.h"
#include "people_scene.h"
#include "story/characters/actions/AnimationActions.h"
#include "story/characters/actions/AnimationCategorizer.h"
#include "story/characters/animation/CharacterAnimationSystem.h"
#include "story/characters/animation/person.h"
#include "story/cutscenes/PauseController.h"

#include <cmath>

using enum CharacterAnimationLayer;

namespace {
struct NoClips : ICharacterAnimationClipLoader {
    Routine LoadAnimationClip(std::string, std::string, EnumeratorResult<SharedClip>) override {
        co_return;
    }
    SharedClip TryFetchPreloadedAnimationClip(const std::string&, const std::string&) override {
        return nullptr;
    }
};

struct PlayingRecords : PersonTest {
    PauseController pause;
    NoClips clips;
    RecordingAnalytics analytics;
    CharacterAnimationSystem system{pause, clips, analytics};
    ICharacterAnimationController& people = system.characterAnimationController;
    PeopleScene<PlayCharacterAnimationActionLogic, QueueCharacterAnimationActionLogic,
                QueueCharacterAnimatorDelayLogic, SetCharacterIdleAnimationActionLogic,
                SetCharacterBoneRotationActionLogic>
        scene{people};
    Node& wrenna = AddPerson();
    CharacterAnimator& animator = *wrenna.Find<CharacterAnimator>();

    // The animations of the body and the face.
    std::string Shown() const {
        return animator.GetCurrentAnimation(Primary) + ", " +
               animator.GetCurrentAnimation(Secondary);
    }
    // Steps the fiber before each frame and counts the time until it ends. The limit of 20 seconds
    // turns an endless wait into a failed comparison instead of a hanging test.
    float SecondsUntilOver() {
        float seconds = 0;
        for (; scene.fiber.Step() && seconds < 20; seconds += frameClock.step) Frame();
        return seconds;
    }
};
}  // namespace

TEST_F(PlayingRecords, WaitForTheLayerThatTheyName) {
    // wait0 waits for the body and wait1 for the face. Twice the speed halves the wait, from
    // nearly 2 seconds to about 1, and duration2 cuts the face's part to about half a second.
    // Without a flag the record ends almost at once.
    const struct {
        const char* flags;
        float atLeast, atMost;
    } cases[] = {
        {"", 0, 0.2f},
        {"wait0: true", 1.7f, 2},  // the wave's length
        {"wait1: true", 1.9f, 2.2f},
        {"wait0: true, spd: 2", 0.8f, 1.1f},
        {"wait1: true, duration2: 0.5", 0.4f, 0.7f},
    };
    for (const auto& [flags, atLeast, atMost] : cases) {
        scene.Begin(
            Format("{{ _type_: 'PlayCharacterAnimation', characterId: 'Wrenna', "
                   "animationId: 'wave', scanim: 'smile', {0} }}",
                   flags));
        scene.fiber.Step();
        EXPECT_EQ(Shown(), "wave, smile") << flags;
        const float seconds = SecondsUntilOver();
        EXPECT_GE(seconds, atLeast) << flags;
        EXPECT_LE(seconds, atMost) << flags;
    }
}

TEST_F(PlayingRecords, ASkipEndsTheWaitButNotTheAnimation) {
    scene.Begin(
        "{ _type_: 'PlayCharacterAnimation', characterId: 'Wrenna', animationId: 'wave', "
        "scanim: 'emptyAnimation', wait0: true, wait1: true }");
    for (int i = 0; i < 4; ++i) scene.fiber.Step(), Frame();
    EXPECT_FALSE(scene.fiber.IsTerminated());
    scene.scene->Skip();
    EXPECT_LE(SecondsUntilOver(), 0.2f);
    EXPECT_EQ(Shown(), "wave, wave") << "the face does what the body does";
}

TEST_F(PlayingRecords, QueueWhatComesNextAndPauses) {
    scene.Play(
        "{ _type_: 'PlayCharacterAnimation', characterId: 'Wrenna', animationId: 'wave' },"
        "{ _type_: 'QueueCharacterAnimatorDelay', characterId: 'Wrenna', main: true },"
        "{ _type_: 'QueueCharacterAnimation', characterId: 'Wrenna', animationId: 'sit', "
        "scanim: 'emptyAnimation' },"
        "{ _type_: 'QueueCharacterAnimation', characterId: 'Nobody', animationId: 'sit' }");
    // Play() moves on the frame number but not the time, so the wave has only just begun. The
    // delay is for the main layer alone, so the face already has the next animation.
    EXPECT_EQ(Shown(), "wave, sit");
    Wait(2.4f);
    // The wave is over after about two seconds and the pause lasts one more, so 2.4 falls into it,
    // and 2.4 + 0.6 = 3.0 is past it.
    EXPECT_EQ(Shown(), ", sit") << "a second's pause";
    Wait(0.6f);
    EXPECT_EQ(Shown(), "sit, sit");
}

TEST_F(PlayingRecords, IdleAnimationStaysAndTheOtherLayerIsReset) {
    people.SetIdleAnimation("Wrenna", "smile", Secondary);
    scene.Play(
        "{ _type_: 'SetCharacterIdleAnimationActionData', characterId: 'Wrenna', "
        "animationId: 'wave' }");
    EXPECT_EQ(people.GetIdleAnimation("Wrenna", Primary), "wave");
    // The record names no face animation, which clears the smile instead of leaving it.
    EXPECT_EQ(people.GetIdleAnimation("Wrenna", Secondary), "emptyAnimation");
}

TEST_F(PlayingRecords, BoneRotationEndsWithTheScene) {
    Wait(0.1f);
    Node& head = *animator.TryGetBone("code_Head_M");
    scene.Begin(
        "{ _type_: 'SetCharacterBoneRotationActionData', characterId: 'Wrenna', params: { "
        "boneId: 'head', lrot: { x: 0, y: 0.38268, z: 0, w: 0.92388 } } }, "
        "{ _type_: 'WaitAction', duration: 2 }");
    for (int i = 0; i < 30; ++i) scene.fiber.Step(), Frame();
    // 0.38268 and 0.92388 are the sine and cosine of 22.5 degrees, half the angle, so the head
    // turns by 45 degrees about y.
    EXPECT_NEAR(head.rotation.Angles().y, 45, 1);
    SecondsUntilOver();
    Wait(2);
    // The remainder brings angles near 360 close to 0, so 350 counts as -10 and passes.
    EXPECT_LT(std::abs(std::remainder(head.rotation.Angles().y, 360)), 15);
}

TEST(AnimationCategories, KnowTheirAnimationsAlsoByNewNames) {
    AnimationCategorizer sorted;
    sorted.categories = {{"Greetings", {{.AnimationName = "wave"}}, {}},
                         {"Hands", {{.AnimationName = "wave"}, {.AnimationName = "clap"}}, {}}};
    // Both categories have a wave, and the first in the list is the answer.
    EXPECT_EQ(sorted.GetCategoryOf({.AnimationName = "wave"})->categoryName, "Greetings");
    sorted.HandleRenamedAnimation("wave", "hello");
    // No category has the old name any more, so the rename must have reached both.
    EXPECT_EQ(sorted.GetCategoryOf({.AnimationName = "wave"}), nullptr);
    EXPECT_EQ(sorted.categories[1].animations[0].AnimationName, "hello");
}
