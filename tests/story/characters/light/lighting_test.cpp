/*
 * Checks how lights, shadow distance, highlights and shader time follow the people and cameras of
 * a place, and how console commands change the soft shade. The fixture writes small light and
 * highlight files, sets a camera, and runs the tasks that were registered while the lighting
 * system was created. Tests then place people, draw cameras or step fibers, and read the results
 * from shader values and static fields. The frame clock, the fibers and the shader values outlive
 * a test, so the fixture clears them when it ends.
 */
#include "cloud/content/ISystemContentLoader.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/cameras/light.h"
#include "engine/models/highlight.h"
#include "foundation/captured_output.h"
#include "foundation/console/commands.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"
#include "story/cameras/CameraRegistries.h"
#include "story/cameras/LocationCamera.h"
#include "story/cameras/RenderLayers.h"
#include "story/cameras/rig/CustomCameraProjection.h"
#include "story/characters/light/CharacterLight.h"
#include "story/characters/light/CharacterLightingCommandHandler.h"
#include "story/characters/light/CharacterShadowsRenderFeature.h"
#include "story/characters/light/LumoraCharacterLightingSystem.h"
#include "story/characters/loading/people_archives.h"
#include "story/characters/model/CharacterVisualizer.h"
#include "story/cutscenes/PauseController.h"

#include <tuple>

namespace {
// Keeps the registered routines in their order, so that the fixture can run them itself as one
// serial routine.
struct Tasks : ISystemContentLoader {
    void RegisterInitializer(std::string, Routine task) override { all.push_back(task); }
    Routine Run() override { return FiberHelper::RunSerial(all); }
    int NumTasks() const override { return int(all.size()); }
    int CompleteTasks() const override { return 0; }
    std::vector<Routine> all;
};

// Always reports the low tier. The setters do nothing, so code under test can't quit the test
// program.
struct LowTier : IDeviceTier {
    const Tier& GetTier() const override { return tier; }
    void SetTierAndQuit(TierType) override {}
    void UseDefaultTierAndQuit() override {}
    Tier tier{.CurrentTier = TierType::Low};
};

// A camera with three lights. Tests place people in front of it.
struct LightingTest : PeopleArchives {
    // The files are written and the camera is set before the system exists, so its tasks find both
    // when they run at the end.
    LightingTest() {
        FiberCtrl::Begin();
        frameClock = {};
        frameClock.step = 0.1f;
        // The static local is initialised once, so the names are registered only once although
        // this constructor runs for each test.
        static const bool registered = [] {
            RegisterComponent<Light>("Light");
            RegisterComponent<CharacterLight>("CharacterLight");
            return true;
        }();
        (void)registered;
        const auto write = [this](const char* name, const char* text) {
            (void)FileSystem::WriteAllBytes(packed.folder / name, text);
        };
        write("LumoraCharactersSetup.json", "{ characterLightTemplate: \"Lights\" }");
        write("Lights.json",
              "{ children: { day: { CharacterLight: { isDefault: true } }, A: { CharacterLight: {} "
              "}, B: { CharacterLight: {} } } }");
        // With a slope of 0.5 at both ends, the curve climbs evenly from 0 to 1 in 2 seconds.
        // Between black and white, the brightness is therefore half the elapsed time.
        write("LumoraCharacterLighting/CharacterHighlightSettings.json",
              "{ colour1: \"#000000FF\", colour2: \"#FFFFFFFF\", animation: { keys: [{ out: 0.5 }, "
              "{ time: 2, value: 1, in: 0.5 }] } }");
        PackTemplate("Hobbe", "{}");
        camera.SetTemporaryCamera(&lens);
        system =
            std::make_unique<LumoraCharacterLightingSystem>(camera, tasks, people, tier, pause);
        PackedAssets::Run({tasks.Run()});
    }
    ~LightingTest() override {
        // Fibers go first, so that none can step once the system is gone. The system in turn goes
        // before the tree that holds its camera and people.
        FiberCtrl::AbandonAll();
        system.reset();
        tree.Close();
        frameClock = {};
        globalShaderValues = {};
    }

    Node& Place(const char* id, Vector3 place) {
        PackedAssets::Run({people.PlaceCharacter(id, {.position = place})});
        Node& person = *people.GetPlacedCharacter(id);
        // Placing someone again yields the same node, which then already has its visualizer.
        if (!person.Find<CharacterVisualizer>()) person.Add<CharacterVisualizer>();
        return person;
    }
    // Steps the fibers by one frame of this length and returns the red part of the highlight
    // colour. The length stays set in the frame clock afterwards.
    static float Pulse(float seconds = 0.1f) {
        frameClock.step = seconds;
        FiberCtrl::Step();
        return globalShaderValues.Get(Highlight::colour).x;
    }

    Camera& lens = tree.AddScene("Place").AddChild("Camera").Add<Camera>();
    CameraFactoryRegistry factories;
    LocationCamera camera{factories};
    CharacterPlacementController people{loader, *this};
    Tasks tasks;
    LowTier tier;
    PauseController pause;
    // Declared after everything its constructor is given, so it would also be destroyed before
    // them. It's created in the constructor's body because the files have to be written first.
    std::unique_ptr<LumoraCharacterLightingSystem> system;
};
}  // namespace

TEST_F(LightingTest, ScenesChooseALightByItsName) {
    auto& lights = system->characterLightController;
    EXPECT_EQ(lights.CurrentLight(), "day");
    // The cases share one controller, so their order matters. An unknown theme leaves no light at
    // all, and the last case shows that the default still comes back from there.
    for (const auto& [theme, light] :
         {std::pair("A", "A"), {"B", "B"}, {"", "day"}, {"Nothing", ""}, {"", "day"}}) {
        lights.SetTheme(theme);
        EXPECT_EQ(lights.CurrentLight(), light) << theme;
    }
}

TEST_F(LightingTest, LightsShineOnPeopleWhileTheirCameraDraws) {
    const Material paint("Paint");
    // A layer counts as lit if it gets a material other than the one passed in, hence the
    // comparison of addresses.
    const auto isLit = [&](int layer) { return &Light::LitMaterial(paint, layer) != &paint; };
    std::string seen;
    // The lights have to be sampled during the event, because they are off again once the camera
    // has drawn.
    const Connection drawing = Camera::AboutToDraw.Connect([&](Camera&) {
        seen += isLit(RenderLayers::Characters) ? "people " : "nobody ";
        seen += isLit(RenderLayers::Default) ? "place " : "";
    });
    Camera& other = tree.AddScene("Other").AddChild("Camera").Add<Camera>();
    other.DrawNow();
    lens.DrawNow();
    EXPECT_EQ(seen, "nobody people ");
    EXPECT_FALSE(isLit(RenderLayers::Characters));
}

TEST_F(LightingTest, ShadowDistanceFitsTheVisiblePeople) {
    // An arbitrary value that drawing must leave alone as long as nobody is in view.
    CharacterShadows::distance = 7;
    Place("Hobbe", {0, 0, -5});
    lens.DrawNow();
    EXPECT_EQ(CharacterShadows::distance, 7) << "behind the camera";
    // Only the depth counts: 3 in front of the camera gives 3.5, and being 10 lower adds nothing.
    Place("Hobbe", {0, -10, 3});
    lens.DrawNow();
    EXPECT_EQ(CharacterShadows::distance, 3.5f);
    EXPECT_FALSE(CharacterShadows::isOn);
}

TEST_F(LightingTest, HighlightsPulseUntilTheLastOneIsHidden) {
    Place("Wrenna", {});
    Place("Hobbe", {});
    auto& highlights = system->characterHighlightController;
    highlights.ShowHighlight("Nobody", "Hair", true);
    highlights.ShowHighlight("Wrenna", "Hair", true);
    EXPECT_NEAR(globalShaderValues.Get(Highlight::colour).w, 0.3f, 0.001f) << "it fades in";
    highlights.ShowHighlight("Hobbe", "Hair", true);
    // Showing the first highlight already took a step of 0.1 seconds. With 18 more and one of 0.5
    // that makes 2.4 seconds, which is 0.4 into the second round and gives 0.2.
    for (int i = 0; i < 18; ++i) Pulse();
    EXPECT_NEAR(Pulse(0.5f), 0.2f, 0.001f) << "it starts again after 2 seconds";
    // Hobbe is still highlighted, so the pulse goes on to 0.9 seconds, which gives 0.45. After he
    // is hidden too, the value no longer moves.
    highlights.HideHighlights("Wrenna");
    EXPECT_NEAR(Pulse(0.5f), 0.45f, 0.001f);
    highlights.HideHighlights("Hobbe");
    EXPECT_NEAR(Pulse(0.5f), 0.45f, 0.001f);
}

TEST_F(LightingTest, ShaderTimeStopsWhilePaused) {
    const auto clock = [&] {
        // At time 1 the shader gets a twentieth, one, two and three times the time. While paused,
        // the frame clock goes on to 2 but the shader value stays.
        frameClock.time += 1;
        FiberCtrl::Step();
        return globalShaderValues.Get("_CharacterAnimationTime");
    };
    EXPECT_EQ(clock(), ShaderValue(0.05f, 1, 2, 3));
    pause.SetPaused(true);
    EXPECT_EQ(clock(), ShaderValue(0.05f, 1, 2, 3));
}

// Each result has the widths of the blurred, the sharp and the intermediate picture, the number of
// blur passes after the first one, and the blur's offset.
TEST(SoftShade, CommandsOverrideTheShadowSettings) {
    Commands commands;
    const CharacterLightingCommandHandler handler(commands);
    const CharacterShadowsRenderPass pass;
    // The pass isn't given the handler, so commands reach it through shared settings, which it
    // reads anew on each call.
    const auto sizes = [&] {
        const auto s = pass.Configure();
        return Format("{0} {1} {2} {3} {4}", s.map, s.mask, s.blur, s.blurPasses, s.offset);
    };
    // Each command builds on the ones before. A down scale of 3 turns 500 into 166, rounded down,
    // and still applies when size 0 brings back 512, which gives 170. Zero is a real value for the
    // blur passes, whereas for the size and the offset it restores the default. In the end the
    // five settings have their defaults again, so later tests aren't affected.
    for (const auto& [command, expected] :
         {std::pair("Shadows.Size 500", "500 512 500 1 2"),
          {"Shadows.DownScale 3", "500 512 166 1 2"},
          {"Shadows.Size 0", "512 512 170 1 2"},
          {"Shadows.DownScale -7", "512 512 512 1 2"},
          {"Shadows.BlurPasses 0", "512 512 512 0 2"},
          {"Shadows.BlurPasses -1", "512 512 512 1 2"},
          {"Shadows.BlurOffset 0.5", "512 512 512 1 0.5"},
          {"Shadows.BlurOffset 0", "512 512 512 1 2"},
          {"Shadows.ScreenSpaceShadowMaskSize 64", "512 64 512 1 2"},
          {"Shadows.ScreenSpaceShadowMaskSize -2", "512 512 512 1 2"},
          {"Shadows.Size -5", "512 512 512 1 2"}}) {
        std::ignore = commands.Run(command);
        EXPECT_EQ(commands.Failure(), "");
        EXPECT_EQ(sizes(), expected) << command;
    }
}

TEST(PaintViews, EndOnlyWithTheirOwnCommand) {
    Commands commands;
    const CharacterLightingCommandHandler handler(commands);
    const auto shown = [&](const char* command) {
        std::ignore = commands.Run(command);
        return globalShaderValues.Get("paintDebugView").x;
    };
    const float normals = shown("LUT.DebugNormals true");
    EXPECT_NE(normals, 0);
    // Switching off a different view must not end this one.
    EXPECT_EQ(shown("LUT.Debug false"), normals);
    EXPECT_EQ(shown("LUT.DebugNormals false"), 0);
}

// The shade is only drawn for cameras that have a light for people and show people, and only while
// it's turned on.
TEST_F(LightingTest, SoftShadeIsDrawnForCamerasThatShowPeople) {
    struct : ILooks {
        void Add(ILook&) override {}
    } looks;
    CharacterShadowsRenderFeature feature(looks);
    Camera& other = tree.AddScene("Other").AddChild("Camera").Add<Camera>();
    const auto timesDrawn = [&] {
        lens.DrawNow();
        other.DrawNow();
        return feature.Describe().front();
    };
    feature.Switch(false);
    EXPECT_EQ(timesDrawn(), "people off 0");
    feature.Switch(true);
    Commands commands;
    const CharacterLightingCommandHandler handler(commands);
    std::ignore = commands.Run("Shadows.DownScale 40");
    std::ignore = commands.Run("Shadows.PrintInfo");
    // Capturing starts after the command has run, so the text must come from the next drawing and
    // not from the command itself.
    CapturedOutput output(stdout);
    EXPECT_EQ(timesDrawn(), "people 512 1") << "the other camera has no light";
    EXPECT_TRUE(output.Take().contains("DownScale40"));
    // Restores the shared setting for later tests.
    std::ignore = commands.Run("Shadows.DownScale -1");
    // The camera still has its light but no longer shows people, so the count stays at 1.
    lens.layers = RenderLayers::Mask(RenderLayers::Default);
    EXPECT_EQ(timesDrawn(), "people 512 1");
}
