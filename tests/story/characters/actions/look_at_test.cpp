/*
 * Checks the records that make heads, eyes and the camera turn to a target. Each test builds the
 * data directly, takes a run from the stage and steps the logic's routine in a manual fiber, so
 * the test decides when a delay goes on. The look itself outlives the routine: it stays in the
 * animator or the camera until Cleanup() ends it.
 */
#include "../animation/person.h"
#include "analytics/events/RecordingAnalytics.h"
#include "story/cameras/still_camera.h"
#include "story/characters/actions/LookAtActions.h"
#include "story/characters/animation/CharacterAnimationSystem.h"
#include "story/characters/model/Character.h"
#include "story/characters/model/CharactersController.h"
#include "story/characters/model/ICharactersController.h"
#include "story/customization/core/StoredChoices.h"
#include "story/cutscenes/PauseController.h"
#include "story/cutscenes/stage.h"
#include "story/stage/FocalPoints.h"

namespace {
struct NoOtherClips : ICharacterAnimationClipLoader {
    Routine LoadAnimationClip(std::string, std::string, EnumeratorResult<SharedClip>) override {
        co_return;
    }
    SharedClip TryFetchPreloadedAnimationClip(const std::string&, const std::string&) override {
        return nullptr;
    }
};

struct OnlyWrenna : ICharactersController {
    std::shared_ptr<Character> wrenna;
    std::shared_ptr<Character> GetCharacter(const std::string& id) const override {
        // Other ids get null, which lets the tests name a person who doesn't exist.
        return id == "Wrenna" ? wrenna : nullptr;
    }
    std::shared_ptr<Character> CreateCharacter(const std::string&,
                                               CharacterCustomizationConfiguration*) override {
        return wrenna;
    }
    void DestroyCharacter(const std::string&, CharacterCustomizationConfiguration*) override {}
    std::vector<std::shared_ptr<Character>> IterateAllCharacters() const override {
        return {wrenna};
    }
};

struct LookAtActionsTest : PersonTest {
    LookAtActionsTest() {
        auto& sheet = *wrenna.Find<CharacterCustomizationConfiguration>();
        sheet.characterName = "Wrenna";
        characters.wrenna = std::make_shared<Character>("Wrenna", customization, sheet);
        points.SetFocalPoint("Sea", {3, 1, 1});
        Wait(0.1f);
    }

    template <class Data> struct LookOfWrenna : Data {
        LookOfWrenna() {
            // The base depends on the template argument, so its members are found only through
            // this->.
            this->Character = "Wrenna";
            this->TargetData.TargetFocalPoint = "Sea";
        }
    };
    bool Looks() const { return !animator.ActiveLookats().empty(); }
    float HeadTurn() { return animator.TryGetBone("code_Head_M")->rotation.Angles().y; }

    PauseController pause;
    NoOtherClips clips;
    RecordingAnalytics analytics;
    CharacterAnimationSystem system{pause, clips, analytics};
    ICharacterAnimationController& people = system.characterAnimationController;
    Node& wrenna = AddPerson();
    CharacterAnimator& animator = *wrenna.Find<CharacterAnimator>();

    StoredChoices choices;
    CharactersCustomizationController customization{choices.model};
    OnlyWrenna characters;
    StillCamera camera;
    FocalPointRegistry points;
    SceneStage scenes;
    CharacterLookAtActionLogic look{people, camera, points, system.characterAnimationCurves};
    CharacterSimpleLookAtActionLogic simpleLook{people, camera, points,
                                                system.characterAnimationCurves, characters};
};
}  // namespace

TEST_F(LookAtActionsTest, AHeadFollowsWhatItLooksAt) {
    LookOfWrenna<CharacterLookAtActionData> data;
    data.Bone = "head";
    data.Delay = 0.12f;
    ActionRun run = scenes.RunOf(data);
    Fiber looking(look.Run(data, run), FiberBucket::Manual);
    // Three steps fall within the delay. The fourth starts the look and ends the routine.
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(looking.Step()) << "it waits";
    EXPECT_FALSE(Looks());
    EXPECT_FALSE(looking.Step());
    Wait(1);
    const float there = HeadTurn();
    EXPECT_GT(std::abs(there), 10);
    // No new record runs here. The active look must follow the point from x 3 to x -3, which gives
    // the two angles opposite signs and a product below zero.
    points.SetFocalPoint("Sea", {-3, 1, 1});
    Wait(1);
    EXPECT_LT(HeadTurn() * there, 0) << "to the other side";
    look.Cleanup(data, run);
    Wait(1);
    EXPECT_FALSE(Looks());
    EXPECT_LT(std::abs(HeadTurn()), 5);
}

TEST_F(LookAtActionsTest, ASkipEndsTheDelay) {
    LookOfWrenna<CharacterSimpleLookAtActionData> data;
    data.Delay = 2;
    ActionRun run = scenes.RunOf(data);
    Fiber looking(simpleLook.Run(data, run), FiberBucket::Manual);
    EXPECT_TRUE(looking.Step());
    // The skip cuts the wait short, but the look itself must still begin, on the next step.
    simpleLook.OnSkip(data, run);
    EXPECT_FALSE(looking.Step());
    EXPECT_EQ(animator.ActiveLookats().size(), 3u) << "the head and both eyes";
    simpleLook.Cleanup(data, run);
    // Here the look is gone without a wait, while the test above gives it a second.
    EXPECT_FALSE(Looks());
}

TEST_F(LookAtActionsTest, BonesCanHaveDifferentWeights) {
    LookOfWrenna<CharacterSimpleLookAtActionData> data;
    const auto turnWith = [&](std::vector<SimpleLookAtBoneOverrideData> overrides) {
        data.Overrides = std::move(overrides);
        ActionRun run = scenes.RunOf(data);
        // One step is enough to start the look. The fiber is gone after this line, yet the look
        // goes on.
        Fiber(simpleLook.Run(data, run), FiberBucket::Manual).Step();
        Wait(1);
        return std::abs(HeadTurn());
    };
    // The runs are made from left to right, with no Cleanup() between them, so each must prevail
    // over the look before it. Without an override the head turns with less than full weight. A
    // weight of 1 gives over one and a half times that turn, and 0 gives almost none.
    const float half = turnWith({}), whole = turnWith({{"code_Head_M", 1}});
    EXPECT_GT(half, 5);
    EXPECT_GT(whole, half * 1.5f);
    EXPECT_NEAR(turnWith({{"code_Head_M", 0}}), 0, 0.5f);
}

TEST_F(LookAtActionsTest, WithoutATargetNothingHappens) {
    LookAtTargetData camera, nobody, noBone, noPoint;
    // This local target hides the fixture's camera of the same name, though the logic still uses
    // that one, whose TryGetCamera() returns null. The person named beside it mustn't serve as a
    // substitute.
    camera.TargetCamera = true;  // there is no camera
    camera.TargetCharacter = "Wrenna";
    nobody.TargetCharacter = "Hobbe";
    noBone.TargetCharacter = "Wrenna";
    noBone.TargetCharacterBone = "Wing_L";
    noPoint.TargetFocalPoint = "Moon";
    for (const LookAtTargetData& target : {LookAtTargetData(), camera, nobody, noBone, noPoint}) {
        LookOfWrenna<CharacterSimpleLookAtActionData> data;
        data.TargetData = target;
        ActionRun run = scenes.RunOf(data);
        EXPECT_FALSE(Fiber(simpleLook.Run(data, run), FiberBucket::Manual).Step());
        EXPECT_FALSE(Looks());
    }
    // Here the target is fine, but the one who should look is missing.
    LookOfWrenna<CharacterSimpleLookAtActionData> stranger;
    stranger.Character = "Hobbe";
    ActionRun run = scenes.RunOf(stranger);
    EXPECT_FALSE(Fiber(simpleLook.Run(stranger, run), FiberBucket::Manual).Step());
}

TEST_F(LookAtActionsTest, TheCameraLooksAtPeopleUntilTheSceneIsOver) {
    CameraLookAtActionLogic logic(people, camera);
    CameraLookAtActionData data;
    data.TargetData.TargetCharacter = "Wrenna";
    data.TargetData.TargetCharacterBone = "code_Head_M";
    ActionRun run = scenes.RunOf(data);
    Fiber(logic.Run(data, run), FiberBucket::Manual).Step();
    EXPECT_EQ(camera.lookAtTarget, animator.TryGetBone("code_Head_M"));
    // The fiber is already gone, so it is Cleanup() that clears the target.
    logic.Cleanup(data, run);
    EXPECT_EQ(camera.lookAtTarget, nullptr);
}
