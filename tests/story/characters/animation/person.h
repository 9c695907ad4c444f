// A person's template with the clips that all people share, and a fixture that runs frames.
#pragma once
#include "engine/files/roots.h"
#include "engine/models/model.h"
#include "engine/models/skeleton_animator.h"
#include "engine/node/component_classes.h"
#include "engine/node/node_tree.h"
#include "engine/node/templates.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"
#include "story/characters/animation/CharacterAnimationCurves.h"
#include "story/characters/animation/CharacterAnimator.h"
#include "story/characters/animation/CharacterBlinkAnimator.h"
#include "story/characters/animation/CharacterRootMotion.h"
#include "story/characters/animation/StrippedAnimationLoader.h"
#include "story/characters/model/CharacterCustomizationConfiguration.h"
#include "story/characters/model/EndOfFrameSteps.h"

#include <gtest/gtest.h>

// The animation kneel names the clips sink, kneel and rise, which a test has to add itself, as
// PlayingTest does. ControllerTest relies on their being absent.
inline constexpr const char* personText = R"({
    Model: { shapes: ["people/body"] },
    SkeletonAnimator: { clips: ["people/clips"] },
    EndOfFrameSteps: {},
    CharacterCustomizationConfiguration: { characterGuid: "Wrenna" },
    CharacterAnimator: {
        defaultIdleAnimation: "idle", defaultMoveanimation: "walk_loop",
        lookAtConfigs: [{ boneId: "head", minDirectionDotP: 0.8 }],
        animations: [
            { animationName: "idle", mainClipName: "idle", mainClipIsLooping: true },
            { animationName: "walk_loop", mainClipName: "walk_loop", mainClipIsLooping: true },
            { animationName: "wave", mainClipName: "wave" },
            { animationName: "smile", mainClipName: "smile", isFaceLayer: true },
            { animationName: "sit", mainClipName: "sit", mainClipIsLooping: true },
            { animationName: "sew", mainClipName: "sew", mainClipIsLooping: true },
            { animationName: "kneel", inClipName: "sink", mainClipName: "kneel", outClipName: "rise", mainClipIsLooping: true },
        ],
    },
    CharacterBlinkAnimator: {},
    CharacterRootMotion: {},
})";
// The curve rises from 0 to 1 in 0.1 seconds and falls back by 0.2; at 1 the lid is turned by the
// full 60 degrees. The shortest and longest pause are equal, so tests know when a blink comes.
inline constexpr const char* blinkText = R"({ CharacterBlinkAnimator: {
    blinkBoneData: [{ boneNameLookup: "lid_l", localPositionOverride: "-0.076 0.175 0.15", localRotationOverride: "60 0 0" }],
    blinkAnimation: { keys: [{}, { time: 0.1, value: 1 }, { time: 0.2 }] },
    autoblinkMinTime: 1, autoblinkMaxTime: 1,
} })";

// Templates name their components as text, so a component must be registered here before a
// template with it can be copied.
inline void RegisterPeople() {
    RegisterComponent<Model>("Model");
    RegisterComponent<SkeletonAnimator>("SkeletonAnimator");
    RegisterComponent<EndOfFrameSteps>("EndOfFrameSteps");
    RegisterComponent<CharacterCustomizationConfiguration>("CharacterCustomizationConfiguration");
    RegisterComponent<CharacterAnimator>("CharacterAnimator");
    RegisterComponent<CharacterBlinkAnimator>("CharacterBlinkAnimator");
    RegisterComponent<CharacterRootMotion>("CharacterRootMotion");
    RegisterComponent<StrippedAnimationLoader>("StrippedAnimationLoader");
}

struct PersonTest : testing::Test {
    static void SetUpTestSuite() {
        // This function runs once for each suite, but the static makes the registration happen
        // once in the whole program.
        static const bool registered = (RegisterPeople(), true);
        EXPECT_TRUE(registered);
        fileRoots.content = CONTENT_FOLDER;
        // The clock outlives a suite and some fixtures change its step, so each suite starts by
        // setting it back.
        frameClock.step = 0.05f;
        FiberCtrl::Begin();
    }

    // The scene owns the new node. The result isn't checked, so the name must be one that
    // templates below can answer.
    Node& AddPerson(const char* name = "Person") { return *templates.Copy(name, scene); }

    // Fibers go first, so the updates of the same frame already see what they changed; the
    // end-of-frame work sees both.
    static void Frame() {
        FiberCtrl::Step();
        NodeTree::Current().Update();
        NodeTree::Current().EndOfFrame();
    }
    static void Wait(float seconds) {
        // The 0.01 absorbs rounding: for 0.5 seconds at a step of 0.05 it makes ten frames, where
        // a sum just below 0.5 would add an eleventh.
        for (float time = 0; time < seconds - 0.01f; time += frameClock.step) Frame();
    }

    NodeTree tree;
    // Answers from the texts in this header instead of from files, and fails for any other path.
    // The person's own blink animator is empty; its blink comes from "Blinking", the default that
    // LumoraCharactersSetup names.
    Templates templates{[](const std::string& path) -> std::expected<std::string, std::string> {
        if (path == "Person") return personText;
        if (path == "Blinking") return blinkText;
        if (path == "LumoraCharactersSetup") return R"({ defaultBlinkSetup: "Blinking" })";
        if (path == "CharacterActions/CharacterSimpleLookAtConfig")
            return R"({ lookAtData: [{ boneId: "code_Head_M", weight: 0.5 }, { boneId: "code_Eye_L", weight: 1 }] })";
        if (path == AnimationCurveLibrary::path)
            return R"({ animationCurves: [{ name: "soft", curve: { keys: [{}, { time: 1, value: 1 }] } }] })";
        return std::unexpected("There is no " + path);
    }};
    // The scene lives in tree, which must stay declared before it.
    Node& scene = tree.AddScene("Scene");
};

// Starts with one person in the scene.
struct OnePersonTest : PersonTest {
    // The members below are looked up on this person, so it has to come first.
    Node& person = AddPerson();
    CharacterAnimator& animator = *person.Find<CharacterAnimator>();
    SkeletonAnimator& skeleton = *person.Find<SkeletonAnimator>();
    // The bone must exist, since a null result would be dereferenced.
    Node& Bone(const char* name) { return *animator.TryGetBone(name); }
};
