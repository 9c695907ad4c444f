// What scenes show besides people: views, pictures in a place, and tints.
#include "cloud/assets/AssetBundlePrefabLoader.h"
#include "cloud/assets/packed_assets.h"
#include "engine/draw/fog.h"
#include "engine/draw/texture.h"
#include "engine/images/bitmap.h"
#include "story/cutscenes/stage.h"
#include "story/presentation/BackgroundTint.h"
#include "story/presentation/StoryImages.h"
#include "story/presentation/StoryView.h"
#include "story/presentation/StoryViews.h"
#include "story/presentation/TemporaryLoadoutButton.h"
#include "story/rendering/IBundledShaderMaterialPatcher.h"
#include "story/rendering/IMeshRendererQualityIdGetter.h"
#include "story/rendering/textures/ITextureLoader.h"
#include "story/rendering/textures/TextureWidget.h"
#include "ui/views/canvas/canvas_views.h"

#include <cmath>

void RegisterCutsceneClasses();
void RegisterStoryPresentationClasses();
void RegisterTextureClasses();

namespace {
struct Presentation : CanvasViewsTest,
                      IMeshRendererQualityIdGetter,
                      IBundledShaderMaterialPatcher,
                      ITextureLoader {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static const bool registered = (RegisterCutsceneClasses(), RegisterTextureClasses(),
                                        RegisterStoryPresentationClasses(), true);
        ASSERT_TRUE(registered);
    }
    Presentation() {
        packed.Pack({"Page"}, {{"Page.json", "{ place: {}, Canvas: {}, StoryView: {} }"}});
        packed.Pack({"Title"}, {{"Title.json",
                                 "{ place: {}, Canvas: {}, TimedStoryView: { duration: 0.5 } }"}});
        for (IActionLogic* const one : std::initializer_list<IActionLogic*>{&view, &image, &tint})
            stage.system.logicRegistry.Register(*one);
        sceneFog = {};
    }
    Routine Initialize() override { co_return; }
    std::string GetId() const override { return "Low"; }
    std::string GetId(TierType) const override { return "Any"; }
    void AddShader(std::string, std::string, ShaderKind) override {}
    void PatchMaterials(Node*) override {}
    Routine LoadTexture(std::string id, EnumeratorResult<SharedTexture> result) override {
        co_yield NextStep;
        if (id == "none") co_return;
        result.value = std::make_shared<Texture>(Bitmap(1, 1, 0xFFFFFFFF));
        textures[result.value.get()] = id;
    }
    Routine LoadDatabase() override { co_return; }

    void Begin(const std::string& actions) {
        scene = stage.Scene("{ groups: [{ actions: [" + actions + "] }] }");
        player.Start(scene->Run());
    }
    void Frames(int count) {
        for (; count > 0; --count) Frame();
    }
    // The previous picture, the current one, and how far the new one has faded in, from 0 to 10.
    std::string Picture() const {
        const auto name = [this](const SharedTexture& texture) {
            const auto found = textures.find(texture.get());
            return found == textures.end() ? "black" : found->second;
        };
        return name(images.PreviousImage) + " " + name(images.CurrentImage) + " " +
               std::to_string(int(std::lround(images.AnimationRatio * 10)));
    }
    std::size_t Views() {
        std::size_t views = 0;
        for (const auto* const one : tree.Root().FindAllBelow<IStoryView>(Search::All))
            views += !one->ShouldClose();
        return views;
    }

    PackedAssets packed;
    PrefabLoaderFactory prefabs{packed, *this, packed, *this};
    StoryViewFlowFactory views{stack, prefabs};
    ShowStoryViewLogic view{views};
    StoryImageController images;
    SetStoryImageActionLogic image{*this, images};
    BackgroundTintActionLogic tint;
    std::map<const Texture*, std::string> textures;
    SceneStage stage;
    std::shared_ptr<Cutscene> scene;
    Fiber player;
};
constexpr const char* page = R"({ _type_: "ShowStoryViewActionData", viewId: "Page" })";
}  // namespace

TEST_F(Presentation, AViewHoldsTheSceneUntilItIsClosed) {
    Begin(page);
    Frames(30);
    ASSERT_EQ(stack.Count(), 1);
    EXPECT_TRUE(scene->WaitsForPlayer());
    EXPECT_FALSE(stage.system.skipController.SkipEnabled());
    stack.TopView()->Root().Call("RequestClose");
    Frames(10);
    EXPECT_TRUE(player.IsTerminated());
    EXPECT_EQ(Views(), 0u);
    Begin(R"({ _type_: "ShowStoryViewActionData", viewId: "Title" })");
    Frames(6);
    EXPECT_EQ(stack.Count(), 1);
    EXPECT_FALSE(scene->WaitsForPlayer());
    Frames(20);
    EXPECT_TRUE(player.IsTerminated()) << "it has closed itself";

    packed.Pack({"Page"},
                {{"Page.json", "{ place: {}, Canvas: {}, TimedStoryView: { duration: 0.5 } }"}});
    Begin(page);
    Frames(26);
    EXPECT_TRUE(player.IsTerminated()) << "new content has another page";
}

TEST_F(Presentation, ASkipStopsAtAView) {
    Begin(std::string(R"({ _type_: "WaitAction", duration: 9 }, )") + page);
    Frames(3);
    scene->Skip();
    Frames(10);
    EXPECT_EQ(stack.Count(), 1);
}

TEST_F(Presentation, NoViewOutlivesItsScene) {
    Begin(page);
    Frames(10);
    player.Terminate();
    Frames(2);
    EXPECT_EQ(Views(), 0u) << "the scene was cut short";
    Begin(std::string(page) + R"(, { _type_: "WaitAction", duration: 0.2 })");
    player.Terminate();
    scene->StartAtIndex = 1;
    player.Start(scene->Run());
    Frames(3);
    EXPECT_EQ(stack.Count(), 0) << "the scene begins after the view";
    EXPECT_EQ(Views(), 1u);
    EXPECT_EQ(tree.Root().FindBelow<IStoryView>(), nullptr)
        << "the view must not be visible in the place, either";
    Frames(10);
    EXPECT_TRUE(player.IsTerminated());
    EXPECT_EQ(Views(), 0u);
    Begin(R"({ _type_: "ShowStoryViewActionData", viewId: "Lost" })");
    Frames(6);
    EXPECT_TRUE(player.IsTerminated()) << "there is no such view";
}

TEST_F(Presentation, PicturesWaitForEachOther) {
    Begin(R"({ _type_: "SetStoryImageActionData", id: "one", ad: 0.1, adur: 0.2, parallel: true },
             { _type_: "SetStoryImageActionData", id: "two", ad: 0.1, adur: 0.2, parallel: true },
             { _type_: "WaitAction", duration: 9 })");
    Frames(3);
    EXPECT_EQ(Picture(), "black one 0");
    Frames(5);
    EXPECT_EQ(Picture().substr(0, 9), "black one") << "it's still fading in";
    Frames(6);
    EXPECT_EQ(Picture().substr(0, 7), "one two");
    Frames(9);
    EXPECT_EQ(Picture(), "one two 10");
    player.Terminate();
    EXPECT_EQ(Picture(), "black black 10");
}

TEST_F(Presentation, MissingOrDisabledPicturesAreSkipped) {
    Begin(R"({ _type_: "SetStoryImageActionData", id: "one", a: false },
             { _type_: "SetStoryImageActionData", id: "none", ad: 0.1, adur: 0.1 },
             { _type_: "WaitAction", duration: 9 })");
    Frames(3);
    EXPECT_EQ(Picture(), "black one 10");
    Frames(4);
    EXPECT_EQ(Picture(), "black one 10") << "the other picture doesn't exist";
    SetStoryImageActionLogic::Enabled = false;
    Begin(R"({ _type_: "SetStoryImageActionData", id: "two", a: false })");
    Frames(4);
    EXPECT_EQ(Picture(), "black black 10");
    SetStoryImageActionLogic::Enabled = true;
}

TEST_F(Presentation, TintFadesInAndEndsWithItsScene) {
    const auto told = [] {
        return std::string(sceneFog.isOn ? "on " : "off ") +
               std::to_string(int(std::lround(sceneFog.start))) + " " +
               std::to_string(int(std::lround(sceneFog.end)));
    };
    Begin(R"({ _type_: "BackgroundTintActionData", enable: true, color: "40206080", fade: 1 },
             { _type_: "WaitAction", duration: 1 },
             { _type_: "BackgroundTintActionData", fade: 1 }, { _type_: "WaitAction", duration: 1 })");
    EXPECT_EQ(told(), "on 20 20") << "the fog is on, but too far away to be visible";
    Frames(8);
    EXPECT_EQ(told(), "on 10 14");
    Frames(20);
    EXPECT_EQ(told(), "on -5 5");
    EXPECT_EQ(sceneFog.colour, Colour(64 / 255.0f, 32 / 255.0f, 96 / 255.0f, 128 / 255.0f));
    Frames(25);
    EXPECT_TRUE(sceneFog.isOn);
    EXPECT_GT(sceneFog.start, 0);
    player.Terminate();
    EXPECT_FALSE(sceneFog.isOn);
}

TEST_F(Presentation, PartsOfAViewAppearOneAfterAnother) {
    files["Parts"] =
        R"({ place: {}, Canvas: {}, TestView: {}, ScaleUpChildrenWithDelay: { stagger: 0.2,
        scaleUpDuration: 0.2 }, children: { A: { scale: 2 }, B: {} } })";
    Node& parts = *templates.Copy("Parts", tree.CurrentScene());
    const Node &first = *parts.Children()[0], &second = *parts.Children()[1];
    framework.viewPresentation.ShowView(*parts.Find<TestView>());
    EXPECT_EQ(first.scale.x + second.scale.x, 0);
    Frames(4);
    EXPECT_GT(first.scale.x, 0.5f);
    EXPECT_EQ(second.scale.x, 0);
    Frames(9);
    EXPECT_EQ(first.scale.x + second.scale.x, 3);
}

TEST_F(Presentation, LoadoutButtonShowsWhetherItIsEnabled) {
    files["Loadout"] = R"({ TemporaryLoadoutButton: { enabledRoot: "On", disabledRoot: "Off",
        textureWidget: "Icon" }, children: { On: {}, Off: {}, Icon: { TextureWidget: {} } } })";
    Node& node = *templates.Copy("Loadout", tree.CurrentScene());
    auto& button = *node.Find<TemporaryLoadoutButton>();
    button.SetData("hat");
    button.SetButtonEnabled(false);
    EXPECT_EQ(node.FindBelow<TextureWidget>()->TextureId(), "hat");
    EXPECT_FALSE(node.Children()[0]->ActiveSelf());
    EXPECT_TRUE(node.Children()[1]->ActiveSelf());
    button.Id = 7;
    int clicked = 0;
    const Connection heard = button.ButtonClicked.Connect(
        [&clicked](const TemporaryLoadoutButton& one) { clicked = one.Id; });
    node.Call("InvokeButtonClicked");
    EXPECT_EQ(clicked, 7);
}
