#include "engine/canvas/image.h"
#include "engine/draw/cameras/light.h"
#include "engine/draw/texture.h"
#include "engine/solids/world.h"
#include "minigame_screens.h"
#include "minigames/frame/view/Canvas3dWidget.h"
#include "minigames/frame/view/EffectController.h"
#include "minigames/frame/view/MinigamesCamera.h"
#include "minigames/frame/view/ProjectSettingOverrides.h"
#include "minigames/frame/view/SimpleButtonAnimator.h"

namespace {
struct MinigameHelpersTest : MinigameScreensTest {
    Node& Copy(const std::string& text, Node& parent) {
        const std::string path = "T" + std::to_string(++templatesMade);
        files[path] = text;
        return *templates.Copy(path, parent);
    }
};
}  // namespace

TEST_F(MinigameHelpersTest, TheCameraFollowsThePlacementThatWasUpdatedLast) {
    files["MinigamesFramework/MinigamesCamera"] = "{ Camera: {}, MinigamesCamera: {} }";
    IMinigamesCamera& camera = MinigamesFrameworkAssetModel().CreateMinigamesCamera();
    const MinigameCameraPlacementHandler handler(camera);
    Node& scene = tree.AddScene("Scene");
    for (const char* const place : {"1", "7"})
        Copy("{ position: [" + std::string(place) +
                 ", 0], Camera: { height: 50, far: 7000 }, MinigameCameraPlacement: {} }",
             scene);
    Frame();
    Camera& seen = camera.VellumCamera();
    EXPECT_EQ(seen.Owner().WorldPosition(), Vector3(7, 0));
    EXPECT_EQ(seen.height, 50);
    EXPECT_EQ(seen.far, 7000);
    EXPECT_EQ(seen.RootNode(), &scene) << "it shows nothing else";
    EXPECT_EQ(Camera::AllInOrder(), std::vector{&seen}) << "placements never draw";
    scene.Children().back()->SetActive(false);
    Frame();
    EXPECT_EQ(seen.Owner().WorldPosition(), Vector3(1, 0));
}

TEST_F(MinigameHelpersTest, FinishedEffectsAreDestroyed) {
    Node& scene = tree.AddScene("Scene");
    Node& original = Copy(
        "{ active: false, MinigameParticleEffect: {}, Particles: { delay: 0.2, length: 0.1, "
        "lifetime: \"0.1 0.2\" } }",
        scene);
    EffectController effects;
    const auto count = [&] { return scene.Children().size() - 1; };
    effects.PlayEffect(*original.Find<IEffect>(), scene, {3, 4});
    Frame();
    ASSERT_EQ(count(), 1u);
    EXPECT_EQ(scene.Children().back()->WorldPosition(), Vector3(3, 4));
    for (int i = 0; i < 8; ++i) Frame();
    EXPECT_EQ(count(), 1u);
    for (int i = 0; i < 5; ++i) Frame();
    EXPECT_EQ(count(), 0u);
    effects.PlayEffect(*original.Find<IEffect>(), scene, {});
    effects.DestroyAllActiveEffects();
    EXPECT_EQ(count(), 0u);
}

TEST_F(MinigameHelpersTest, NarrowScreensHaveSmallerThings) {
    const struct {
        Vector2 screen;
        float scale;
    } cases[] = {
        {{1080, 1920}, 0.65f}, {{2048, 1536}, 0.65f}, {{1920, 1080}, 1}, {{2000, 1200}, 0.9125f}};
    for (const auto& [screen, scale] : cases) {
        screenSize = screen;
        EXPECT_NEAR(UIAspectScale::CalculateUIScale(), scale, 1e-5f) << screen.x;
    }
}

TEST_F(MinigameHelpersTest, PressedButtonsShrinkSoftly) {
    TestView& view = Show("children: { One: { place: {}, Image: {}, SimpleButtonAnimator: {} } }");
    const Node& one = *view.Root().FindNode("One");
    frameClock.step = 0.01f;
    for (int i = 0; i < 20; ++i) Frame();
    input.MovePointer({540, 960});
    input.PressButton(PointerButton::Left);
    Frame();
    EXPECT_NEAR(one.scale.x, 0.98f, 1e-3f);
    for (int i = 0; i < 60; ++i) Frame();
    EXPECT_NEAR(one.scale.x, 0.9f, 1e-3f);
    input.PressButton(PointerButton::Left, false);
    for (int i = 0; i < 60; ++i) Frame();
    EXPECT_NEAR(one.scale.x, 1, 1e-3f);
}

TEST_F(MinigameHelpersTest, ThingsInSpaceHaveAPictureAsLargeAsTheirPlace) {
    TestView& view = Show(
        "children: { Stage: { place: { width: 200, height: 100 }, TextureImage: {}, "
        "Canvas3dWidget: { objectsToRender: [\"Thing\"] }, children: { Thing: { world: true } } } "
        "}");
    Node& stage = *view.Root().FindNode("Stage");
    Frame();
    const auto texture = stage.Find<TextureImage>()->texture;
    ASSERT_TRUE(texture);
    EXPECT_EQ(texture->Width(), 512);
    EXPECT_EQ(texture->Height(), 256);
    const Camera& camera = *stage.FindBelow<Camera>();
    EXPECT_EQ(camera.layers, 1u << stage.FindNode("Thing")->layer);
    EXPECT_NE(stage.layer, stage.FindNode("Thing")->layer) << "the view's camera doesn't see it";
    stage.Find<Canvas3dWidget>()->Destroy();
    Frame();
    EXPECT_FALSE(stage.Find<TextureImage>()->texture);
    EXPECT_FALSE(stage.FindBelow<Camera>());
}

TEST_F(MinigameHelpersTest, ResetRestoresLightAndGravity) {
    Node& lamp = tree.CurrentScene().AddChild("Lamp");
    lamp.Add<Light>();
    const Material cloth("");
    const auto shade = [&] { return Light::LitMaterial(cloth, 0).Get("shadeColour").x; };
    const float before = shade();
    ProjectSettingOverrides overrides;
    overrides.SetAmbientLight(0.5f, {0.5f, 1, 1, 1});
    EXPECT_NEAR(shade(), before / 4, 1e-4f);
    const Vector3 weight = solids::defaultGravity;
    overrides.SetGravity({0, -15, 0});
    EXPECT_EQ(solids::defaultGravity, Vector3(0, -15, 0));
    overrides.Reset();
    EXPECT_EQ(shade(), before);
    EXPECT_EQ(solids::defaultGravity, weight);
}
