/*
 * Loads effects and story objects from small packed JSON templates and checks how long they stay
 * and what takes them away. PackedStage supplies the packs, the tree and the two interfaces that
 * the loaders need, and EffectsTest adds two effects and their player. Effects run as manual
 * fibers, so a test moves them on by its own calls of Step, with half a second for each frame.
 * Packs must be in place before something asks for them.
 */
#include "cloud/assets/AssetBundlePrefabLoader.h"
#include "cloud/assets/packed_assets.h"
#include "engine/motion/register.h"
#include "engine/node/component_classes.h"
#include "engine/node/node_tree.h"
#include "foundation/time/clock.h"
#include "one_place.h"
#include "story/cutscenes/stage.h"
#include "story/rendering/IBundledShaderMaterialPatcher.h"
#include "story/rendering/IMeshRendererQualityIdGetter.h"
#include "story/stage/CutsceneEffects.h"
#include "story/stage/StoryPrefabs.h"

#include <gtest/gtest.h>

namespace {
struct PackedStage : testing::Test, IMeshRendererQualityIdGetter, IBundledShaderMaterialPatcher {
    PackedStage() {
        frameClock.step = 0.5f;
        static const bool registered = [] {
            RegisterMotion();
            RegisterComponent<CutsceneEffect>("CutsceneEffect");
            return true;
        }();
        (void)registered;
    }
    Routine Initialize() override { co_return; }
    std::string GetId() const override { return "Low"; }
    std::string GetId(TierType) const override { return "Any"; }
    void AddShader(std::string, std::string, ShaderKind) override {}
    void PatchMaterials(Node*) override {}

    PackedAssets packed;
    NodeTree tree;
};

struct EffectsTest : PackedStage {
    EffectsTest() {
        // Dust lasts 3.5 s: a delay of 0.5, a length of 2 and the longest lifetime of 1.
        packed.Pack({"Dust"},
                    {{"Dust.json",
                      "{ CutsceneEffect: {}, children: { Cloud: { Particles: { delay: 0.5,"
                      " length: 2, lifetime: \"0.5 1\" } } } }"}});
        // The last key at 4 s outlasts the particles' 1 s, so the bird stays for 4 s.
        packed.Pack({"Bird"}, {{"Bird.json",
                                "{ CutsceneEffect: {}, Particles: { length: 1 }, ClipPlayer: {"
                                " plays: \"Fly\", clips: { Fly: { tracks: [{ node: \".\", value:"
                                " \"x\", curve: { keys: [{}, { time: 4 }] } }] } } } }"}});
    }
    Fiber Play(const char* id, Vector3 place = {}) {
        return Fiber(player.PlayEffect(id, place, {}), FiberBucket::Manual);
    }
    // Leaves out the step that ends the fiber, so one that ends at once gives 0.
    static int StepsToEnd(Fiber& fiber) {
        int steps = 0;
        while (fiber.Step()) ++steps;
        return steps;
    }
    std::vector<CutsceneEffect*> Shown() { return tree.Root().FindAllBelow<CutsceneEffect>(); }

    PrefabLoaderFactory factory{packed, *this, packed, *this};
    OnePlace places;
    CutsceneEffectPlayer player{factory, places};
    SceneStage scenes;
};
}  // namespace

TEST_F(EffectsTest, LastAsLongAsTheirLongestPart) {
    Fiber dust = Play("Dust", {1, 2, 3}), other = Play("Dust"), bird = Play("Bird");
    for (int i = 0; i < 2; ++i)
        for (Fiber* const fiber : {&dust, &other, &bird}) fiber->Step();
    ASSERT_EQ(Shown().size(), 3u);
    EXPECT_EQ(Shown()[0]->Owner().WorldPosition(), Vector3(1, 2, 3));
    // Three effects need two downloads, because both Dusts use one pack.
    EXPECT_EQ(packed.downloads, 2);
    EXPECT_NEAR(StepsToEnd(dust), 3.5 / 0.5, 1);
    EXPECT_NEAR(StepsToEnd(bird), 4 / 0.5, 1);
    // The second Dust wasn't stepped along with the others, so it is still there.
    EXPECT_EQ(Shown().size(), 1u);
    Fiber none = Play("Nothing");
    EXPECT_EQ(StepsToEnd(none), 0);
}

TEST_F(EffectsTest, AreStoppedByIdOrWithTheirScene) {
    Fiber dust = Play("Dust"), bird = Play("Bird"), other = Play("Bird");
    for (int i = 0; i < 2; ++i)
        for (Fiber* const fiber : {&dust, &bird, &other}) fiber->Step();
    player.RemoveEffects("Dust");
    EXPECT_EQ(player.SpawnedEffects(), (std::vector<std::string>{"Bird", "Bird"}));
    // Removing the effect also ends the fiber that played it, at its next step.
    EXPECT_FALSE(dust.Step());
    other.Terminate();
    EXPECT_EQ(Shown().size(), 1u);
    player.RemoveEffects("");
    EXPECT_TRUE(Shown().empty());
}

TEST_F(EffectsTest, AreDelayedAndLeftOutOfSkippedScenes) {
    PlayEffectActionLogic logic(player);
    PlayEffectActionData data;
    data.EffectId = "Dust";
    data.Delay = 1.5f;
    ActionRun run = scenes.RunOf(data);
    // Loads the pack first, so the steps below measure the delay and not a download.
    PackedAssets::Run({logic.PreloadAssets(data, run)});
    Fiber playing(logic.Run(data, run), FiberBucket::Manual);
    // The delay of 1.5 s takes three frames of 0.5 s, so nothing may show yet.
    for (int i = 0; i < 3; ++i) playing.Step();
    EXPECT_TRUE(Shown().empty());
    for (int i = 0; i < 2; ++i) playing.Step();
    EXPECT_EQ(Shown().size(), 1u);
    playing.Terminate();
    run.isSkipping = true;
    EXPECT_FALSE(Fiber(logic.Run(data, run), FiberBucket::Manual).Step());
}

TEST_F(PackedStage, StoryObjectsAreRemovedWithTheirPlace) {
    packed.Pack({"Parcel"}, {{"Parcel.json", "{}"}});
    OnePlace places;
    places.place = &tree.AddScene("Quay");
    StoryPrefabsController objects(StoryPrefabsLoaderFactory(packed, packed).Create(), places);
    // Asks for the same object twice at once, at x and x + 1, and returns it only if exactly one
    // is there. The first request decides the place, so put(2) gives 2 and not 3.
    const auto put = [&](float x) {
        PackedAssets::Run({objects.PlaceStoryPrefab("Parcel", {x, 0, 0}, {}),
                           objects.PlaceStoryPrefab("Parcel", {x + 1, 0, 0}, {})});
        const auto all = objects.IterateStoryPrefabs();
        return all.size() == 1 ? all[0].second : nullptr;
    };
    packed.isOffline = true;
    EXPECT_FALSE(put(1));
    packed.isOffline = false;
    // The failure while offline isn't remembered, so the same object can be loaded now.
    Node* const parcel = put(2);
    ASSERT_TRUE(parcel);
    EXPECT_EQ(parcel->Parent(), places.place);
    EXPECT_EQ(parcel->WorldPosition().x, 2);
    EXPECT_EQ(put(5)->WorldPosition().x, 2) << "another placement leaves it where it is";

    places.place->Destroy();
    EXPECT_TRUE(objects.IterateStoryPrefabs().empty());
    // The old place was destroyed, so places must point to a new scene before anything is put
    // again.
    places.place = &tree.AddScene("Shop");
    EXPECT_EQ(put(7)->WorldPosition().x, 7) << "it can be placed again";
    objects.RemoveAllStoryPrefabs();
    EXPECT_TRUE(objects.IterateStoryPrefabs().empty());
    PackedAssets::Run({objects.PlaceStoryPrefab("Nothing", {}, {})});
}
