/*
 * Checks by drawing that a black veil hides the view below except where something opens it: a
 * highlighted element, a cutout of a MaskOverlay or an element lifted above it. The tests show
 * something red, lay the veil over it and ask IsFree, which draws a frame and reads one pixel
 * back. The switches for the highlights are static, so the fixture sets them afresh for each of
 * its tests. The last test draws nothing and checks just the sizes of the masks.
 */
#include "../canvas/canvas_views.h"
#include "engine/canvas/canvas.h"
#include "engine/draw/picture.h"
#include "engine/draw/renderer.h"
#include "engine/draw/window.h"
#include "ui/views/masks/LiftedElement.h"
#include "ui/views/masks/MaskOverlay.h"
#include "ui/views/masks/MaskOverlayWidget.h"
#include "ui/views/masks/MaskedVeil.h"
#include "ui/views/masks/TutorialHighlightElementController.h"

void RegisterMasksClasses();

namespace {
constexpr int sideOfWindow = 64;

struct VeilsTest : CanvasViewsTest {
    VeilsTest() {
        // The fixture is built for each test, but the classes are to be registered once per
        // process.
        static const bool registered = (RegisterMasksClasses(), true);
        static_cast<void>(registered);
        EXPECT_TRUE(OpenPictures(CONTENT_FOLDER "/pictures"));
        SetScreen(sideOfWindow, sideOfWindow);
        TutorialHighlightsRenderFeature::RuntimeToggle = true;
        TutorialHighlightsRenderPassSettings::tier = TierType::High;
    }

    void SetScreen(int width, int height) {
        screenSize = {float(width), float(height)};
        Frame();
    }

    // True if the view below is visible at this point of the screen. The point is from 0 to 1, from
    // the lower left corner. The view is red, the veil black.
    bool IsFree(float x, float y) {
        Frame();
        renderer.StartFrame();
        DrawCameras();
        renderer.FinishFrame();
        // The window counts rows from the top and keeps its 64 rows even if the screen is made
        // smaller: for y = 0.5 and a height of 32, up is 16 and the row is 64 - 1 - 16 = 47. The
        // point must stay below 1, as 1 would be past the last pixel.
        const int across = int(x * screenSize.x), up = int(y * screenSize.y);
        const std::uint32_t pixel = window.Read().At(across, sideOfWindow - 1 - up) & 0xFFFFFF;
        // Red lies in the lowest byte, so the view gives 0xFF and the veil 0. A value well between
        // them, as on a blended edge, fails the test.
        EXPECT_TRUE(pixel < 0x10 || pixel > 0xF0) << std::hex << pixel;
        return pixel > 0x80;
    }

    Window window{"Test", sideOfWindow, sideOfWindow, WindowPlace::OffScreen};
    Renderer renderer;
    TutorialHighlightElementController elements;
};

constexpr const char* game = R"(Image: { colour: "#FF0000" }, children: {
    Lamp: { place: { left: 100, bottom: 100, width: 400, height: 400 }, TutorialHighlightElement: { id: "lamp" }, Image: {} },
    Door: { place: { right: 100, top: 100, width: 400, height: 400 }, TutorialHighlightElement: { id: "door" }, Image: {} } })";
constexpr const char* veil = R"(children: { Veil: { MaskedVeil: { colour: "#000000" } } })";
}  // namespace

// The lamp's position on the screen depends on the window's shape, so the test calculates it each
// time.
TEST_F(VeilsTest, LeaveHighlightedElementsVisible) {
    TestView& below = Show(game, "Game");
    EXPECT_TRUE(IsFree(0.5f, 0.5f));
    EXPECT_EQ(elements.TryGetElement("window"), nullptr);
    const auto isLampFree = [&] {
        const Node& lamp = elements.TryGetElement("lamp")->Owner();
        const Camera& camera = *below.Owner().Find<Canvas>()->GetCamera();
        const Rect area = lamp.GetRectangle().WorldArea();
        const Vector2 middle(camera.WorldToViewport(Vector3(area.Middle(), 0))),
            beside(camera.WorldToViewport(
                Vector3(area.High().x + area.width / 4, area.Middle().y, 0)));
        // A quarter of the lamp's width past its right edge the veil must still be closed, or a
        // hole over the whole screen would pass too.
        EXPECT_FALSE(IsFree(beside.x, beside.y));
        return IsFree(middle.x, middle.y);
    };
    TestView& above = Show(veil, "Veil");
    EXPECT_FALSE(isLampFree());
    elements.SetVisibleElements({"lamp"});
    EXPECT_TRUE(isLampFree());
    SetScreen(sideOfWindow, sideOfWindow / 2);
    EXPECT_TRUE(isLampFree()) << "The window has changed its shape";
    SetScreen(sideOfWindow / 2, sideOfWindow);
    EXPECT_TRUE(isLampFree());
    for (const TierType tier : {TierType::Normal, TierType::Low, TierType::None}) {
        TutorialHighlightsRenderPassSettings::tier = tier;
        EXPECT_TRUE(isLampFree());
    }
    // The new list replaces the old one, so the lamp is covered again.
    elements.SetVisibleElements({"door"});
    EXPECT_FALSE(isLampFree());
    elements.SetVisibleElements({"lamp"});
    above.Owner().FindBelow<MaskedVeil>()->holeStrength = 0;
    EXPECT_FALSE(isLampFree());
    // Back to full strength, so that the switch alone closes the hole next.
    above.Owner().FindBelow<MaskedVeil>()->holeStrength = 1;
    TutorialHighlightsRenderFeature::RuntimeToggle = false;
    EXPECT_FALSE(isLampFree());
}

TEST_F(VeilsTest, OverlaysCutHolesIntoTheVeil) {
    const MaskOverlayWidgetController widgets;
    Show(game, "Game");
    MaskOverlay overlay;
    overlay.Initialize();
    const SharedCutout cutout = overlay.AddCutout();
    cutout->SetViewportPosition({0.25f, 0.75f});
    // The hole reaches from 0.05 to 0.45 across and from 0.55 to 0.95 up, so (0.08, 0.92) lies
    // just inside its corner.
    cutout->SetViewportSize({0.4f, 0.4f});
    Show(R"(children: { Veil: { MaskedVeil: { colour: "#000000" }, MaskOverlayWidget: {} } })");
    EXPECT_TRUE(IsFree(0.25f, 0.75f));
    EXPECT_TRUE(IsFree(0.08f, 0.92f));
    EXPECT_FALSE(IsFree(0.75f, 0.75f));
    EXPECT_FALSE(IsFree(0.25f, 0.25f));
    cutout->SetOval(true);
    EXPECT_TRUE(IsFree(0.25f, 0.75f));
    // 0.18 from the middle both ways is within the square, but the distance is about 0.25, more
    // than the oval's radius of 0.2.
    EXPECT_FALSE(IsFree(0.07f, 0.93f));
    overlay.Destroy();
    EXPECT_EQ(overlay.GetRenderTexture(), nullptr);
}

TEST_F(VeilsTest, LiftedElementsAreShownAboveTheVeil) {
    // The ground is as black as the veil, so a free point can't come from it.
    Show(
        "children: { Ground: { Image: { colour: \"#000000\" } }, Key: { place: { width: 300, "
        "height: 300 }, Image: { colour: \"#FF0000\" } } }",
        "Game");
    Node& key = *tree.Root().FindNodes("Game/Key").at(0);
    TestView& above = Show(veil, "Veil");
    TutorialHighlightsRenderFeature::RuntimeToggle = false;
    EXPECT_FALSE(IsFree(0.5f, 0.5f));
    {
        // The key is above the veil while this object exists, and the end of the block puts it
        // back.
        const LiftedElement lifted(key, above.Owner());
        EXPECT_TRUE(IsFree(0.5f, 0.5f));
        EXPECT_FALSE(IsFree(0.1f, 0.5f));
        Show("children: { Dot: { place: { width: 10, height: 10 }, Image: {} } }", "Later");
        SetScreen(sideOfWindow, sideOfWindow / 2);
        EXPECT_TRUE(IsFree(0.52f, 0.5f)) << "It moves with its view";
    }
    EXPECT_FALSE(IsFree(0.52f, 0.5f));
}

TEST(TutorialHighlights, MasksAreAsFineAsTheMachineAllows) {
    using Settings = TutorialHighlightsRenderPassSettings;
    screenSize = {1080, 2341};
    // Normal is three quarters of the screen, cut to whole pixels: 2341 * 0.75 = 1755.75 gives
    // 1755. High is the screen itself, while Low and None are squares, unlike the screen.
    const std::pair<TierType, Settings::Resolution> cases[] = {{TierType::Low, {512, 512}},
                                                               {TierType::Normal, {810, 1755}},
                                                               {TierType::High, {1080, 2341}},
                                                               {TierType::None, {1024, 1024}}};
    for (const auto& [tier, resolution] : cases) {
        Settings::tier = tier;
        EXPECT_EQ(Settings::GetMaskResolution(), resolution);
    }
}
