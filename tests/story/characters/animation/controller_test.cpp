/*
 * Checks the animation system from the outside: calls by a person's id, pausing, loading clips on
 * demand, and the lookup of curves. The fixture builds a CharacterAnimationSystem around a loader
 * that answers late or not at all, and people are added to the scene for it to find. A last test
 * unpacks a stored clip without any of this.
 */
#include "analytics/events/RecordingAnalytics.h"
#include "person.h"
#include "story/characters/animation/CharacterAnimationClip.h"
#include "story/characters/animation/CharacterAnimationSystem.h"
#include "story/characters/model/LumoraCharactersSetup.h"
#include "story/cutscenes/PauseController.h"

using enum CharacterAnimationLayer;

namespace {
// Loads clips a frame after they are requested, or not at all.
struct SlowClips : ICharacterAnimationClipLoader {
    // The request is written down before the wait, so asked also shows those that fail. isAway is
    // read after the wait; when it is set or no clip has this name, the result is left untouched.
    Routine LoadAnimationClip(std::string character, std::string id,
                              EnumeratorResult<SharedClip> result) override {
        asked += character + "/" + id + " ";
        co_yield NextStep;
        for (const SharedClip& clip : FindMeshFile("people/clips")->clips)
            if (clip->name == id && !isAway) result.value = clip;
    }
    // Nothing counts as preloaded, so every clip has to come through the routine above.
    SharedClip TryFetchPreloadedAnimationClip(const std::string&, const std::string&) override {
        return nullptr;
    }
    bool isAway = false;
    std::string asked;
};

// The system is built from the three members before it, and people refers into the system, so
// their order must stay.
struct ControllerTest : PersonTest {
    PauseController pause;
    SlowClips clips;
    RecordingAnalytics analytics;
    CharacterAnimationSystem system{pause, clips, analytics};
    ICharacterAnimationController& people = system.characterAnimationController;
};
}  // namespace

TEST_F(ControllerTest, PeopleAreFoundByTheirIds) {
    // Nobody has this id yet: the idle name is empty, and playing must simply do nothing.
    EXPECT_EQ(people.GetIdleAnimation("Wrenna", Primary), "");
    people.PlayAnimation("Wrenna", "wave", Primary);
    Node& wrenna = AddPerson();
    wrenna.layer = LumoraCharactersSetup::charactersLayer;
    EXPECT_EQ(people.TryGetCharacterRoot("Wrenna"), &wrenna);
    EXPECT_EQ(people.GetIdleAnimation("Wrenna", Primary), "idle");
    people.SetIdleAnimation("Wrenna", "wave", Primary);
    people.ResetIdleAnimation("Wrenna", Primary);
    EXPECT_EQ(people.GetIdleAnimation("Wrenna", Primary), "idle");

    auto& animator = *wrenna.Find<CharacterAnimator>();
    pause.SetPaused(true);
    EXPECT_TRUE(animator.Paused());
    pause.SetPaused(false);
    wrenna.layer = 5;  // in a view
    // Pausing the game passes by a person on another layer, while PauseAllAnimators below reaches
    // her there too.
    pause.SetPaused(true);
    EXPECT_FALSE(animator.Paused());
    people.PauseAllAnimators(true);
    EXPECT_TRUE(animator.Paused());

    wrenna.SetActive(false);
    EXPECT_EQ(people.TryGetCharacterRoot("Wrenna"), nullptr);
}

TEST_F(ControllerTest, ClipsAreLoadedWhenTheyArePlayed) {
    // The loader goes onto a copy, so other people made from the template stay without it, and it
    // is in place before the scene gets the person.
    auto person = templates.FindOriginal("Person")->Copy();
    person->Add<StrippedAnimationLoader>();
    Node& wrenna = scene.Add(std::move(person));
    auto& animator = *wrenna.Find<CharacterAnimator>();
    auto& loader = *wrenna.Find<StrippedAnimationLoader>();
    Wait(0.2f);
    EXPECT_EQ(clips.asked, "Wrenna/idle ");
    EXPECT_TRUE(loader.IsAnimationLoaded("idle"));

    clips.isAway = true;
    animator.PlayAnimation("wave", Primary);
    // The second call comes while the first request is still under way and must not ask again.
    animator.PlayAnimation("wave", Primary);
    Wait(0.2f);
    EXPECT_EQ(clips.asked, "Wrenna/idle Wrenna/wave ");
    EXPECT_FALSE(loader.IsAnimationLoaded("wave"));
    clips.isAway = false;
    // A failed load isn't remembered as final: asking again sends a new request, which is the
    // second "Wrenna/wave" below.
    loader.LoadAnimation("wave");
    Wait(0.2f);
    EXPECT_TRUE(loader.IsAnimationLoaded("wave"));

    animator.PreloadAnimations({"kneel"});  // has no clips
    Wait(0.2f);
    loader.LoadAnimation("kneel");
    EXPECT_EQ(clips.asked, "Wrenna/idle Wrenna/wave Wrenna/wave ");
    EXPECT_EQ(loader.GetClipDuration("kneel"), -1);
}

TEST_F(ControllerTest, CurvesAreKnownByName) {
    // The curve's keys run from 0 at time 0 to 1 at time 1, so this reads the last key.
    EXPECT_EQ((*system.characterAnimationCurves.TryGetAnimationCurve("soft"))(1), 1);
    EXPECT_EQ(system.characterAnimationCurves.TryGetAnimationCurve("rough"), nullptr);
    EXPECT_EQ(CharacterAnimationAssets().GetAnimationCurveLibrary()->IterateCurveNames(),
              (std::vector<std::string>{"", "soft"}));
}

TEST(CharacterAnimationClip, UnpackingRestoresAllCurves) {
    CharacterAnimationClip packed;
    packed.ClipName = "nod";
    const Curve there = Curve::Linear(0, 1, 2, 5);
    packed.AddCurve({"Hips/Head", "turn.x", there});
    // An empty curve must survive too, or the count and the order of the curves would change.
    packed.AddCurve({"Hips/Head", "turn.y", Curve()});
    const auto clip = packed.UnpackAnimationClip();
    EXPECT_EQ(clip.name, "nod");
    ASSERT_EQ(clip.curves.size(), 2u);
    EXPECT_EQ(clip.curves[1].path, "Hips/Head");
    EXPECT_EQ(clip.curves[1].propertyName, "turn.y");
    EXPECT_EQ(clip.curves[0].curve(0), there(0));
    EXPECT_EQ(clip.curves[0].curve(2), there(2));
}
