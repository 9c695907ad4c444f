/*
 * Checks cutouts, the holes in a mask: how a collection reports changes to them, how places in the
 * world become places on the mask, and how helpers cut holes around elements. The fixture's camera
 * is 20 units high on a screen of 100 by 200, so it sees 10 by 20 units, and many expected numbers
 * follow from that. The first test needs neither camera nor overlay.
 */
#include "../canvas/canvas_views.h"
#include "engine/draw/picture.h"
#include "engine/node/rectangle.h"
#include "ui/toolkit/elements/UIElement.h"
#include "ui/views/masks/MaskOverlayExtensions.h"

namespace {
struct CutoutsTest : CanvasViewsTest {
    CutoutsTest() {
        camera.height = 20;
        screenSize = {100, 200};
        EXPECT_TRUE(OpenPictures(CONTENT_FOLDER "/pictures"));
        overlay.Initialize();
    }
    Camera& camera = tree.AddScene("Camera").Add<Camera>();
    MaskOverlay overlay;
};
}  // namespace

TEST(Cutouts, ChangesNotifyTheCollection) {
    CutoutCollection cutouts;
    int changes = 0;
    const Connection changed = cutouts.ContentChanged.Connect([&] { ++changes; });
    const SharedCutout loose = cutouts.AddCutout(), lamp = cutouts.AddCutout("lamp"),
                       other = cutouts.AddCutout("lamp");
    EXPECT_EQ(changes, 0);
    loose->SetOval(true);
    loose->SetWorldPosition({3, 4, 5});  // without a camera, it's taken as it is and not reported
    EXPECT_EQ(loose->ViewportPosition(), Vector2(3, 4));
    EXPECT_EQ(changes, 1);
    // Two cutouts go, but the change is reported once. lamp lives on through its handle, yet the
    // collection no longer hears of it.
    cutouts.RemoveAllCutoutsFromLayer("lamp");
    EXPECT_EQ(changes, 2);
    lamp->SetViewportSize({1, 1});
    EXPECT_EQ(changes, 2);
    EXPECT_EQ(cutouts.EnumerateCutouts(), std::vector{loose});
    cutouts.RemoveAllCutoutsFromLayer({});
    EXPECT_TRUE(cutouts.EnumerateCutouts().empty());

    // Enabling counts for each layer: Disable without a name leaves "lamp" enabled, and Clear ends
    // that too.
    cutouts.Enable("lamp");
    cutouts.Enable();
    cutouts.Disable();
    EXPECT_TRUE(cutouts.Enabled());
    cutouts.Clear();
    EXPECT_FALSE(cutouts.Enabled());
}

TEST_F(CutoutsTest, FollowTheWorldAsTheirCameraSeesIt) {
    const SharedCutout cutout = overlay.AddCutout();
    // The camera sees 10 × 20 units, so half of that covers the whole mask.
    cutout->SetFromWorldSpace(&camera, {2.5f, 5, 10}, {5, 10});
    // The middle of the view is 0.5, so 0.5 + 2.5 / 10 and 0.5 + 5 / 20 both give 0.75.
    EXPECT_EQ(cutout->ViewportPosition(), Vector2(0.75f, 0.75f));
    EXPECT_EQ(cutout->ViewportSize(), Vector2(1, 1));
    camera.height = 40;
    // The cutout keeps its place in the world and takes in the camera's new height on Refresh. The
    // view is now 20 by 40, so 0.5 + 2.5 / 20 = 0.625.
    cutout->Refresh();
    EXPECT_EQ(cutout->ViewportPosition(), Vector2(0.625f, 0.625f));
    EXPECT_EQ(cutout->ViewportSize(), Vector2(0.5f, 0.5f));
}

TEST_F(CutoutsTest, MakeCapsulesOfCircles) {
    Node& pill = Create("children: { Pill: { place: { width: 6, height: 8 }, Image: {} } }").Root();
    const Node& shown = *pill.FindNode("Pill");
    const Vector3 start = shown.WorldPosition(), end = start + Vector3(100, 0, 0);
    const auto placesWith = [&](int segments) {
        overlay.Clear();
        MaskOverlayExtensions::AddCapsuleCutout(overlay, {}, shown, end, segments);
        std::vector<float> places;
        for (const SharedCutout& cutout : overlay.Cutouts()) {
            EXPECT_NEAR(cutout->WorldSize().x, 10, 0.01f);  // its corners are 5 from the middle
            places.push_back(cutout->WorldPosition().x - start.x);
        }
        return places;
    };
    EXPECT_EQ(placesWith(0), std::vector<float>());
    EXPECT_EQ(placesWith(1), std::vector<float>{0});
    // The first and the last circle lie on the ends, so three are 100 / 2 = 50 apart. A single one
    // has no such step and stays at the start.
    EXPECT_EQ(placesWith(3), (std::vector<float>{0, 50, 100}));
    // The root itself draws nothing, so this adds no cutouts.
    MaskOverlayExtensions::AddCapsuleCutout(overlay, {}, pill, end, 3);
    EXPECT_EQ(overlay.Cutouts().size(), 3u);
}

TEST_F(CutoutsTest, AreAsLargeAsElementsOfEitherKind) {
    Node& card = tree.CurrentScene().AddChild("Card");
    card.Add<UIElement>().SetSize({5, 10});
    Node& panel = tree.CurrentScene().AddChild("Panel");
    panel.AddRectangle().SetSize({5, 10});
    const Node* const both[] = {&card, &panel};
    MaskOverlayExtensions::AddUIElements(overlay, {}, both);
    for (const SharedCutout& cutout : overlay.Cutouts())
        EXPECT_EQ(cutout->ViewportSize(), Vector2(1, 1));
    // The loop would pass with an empty list, so the number is checked as well.
    EXPECT_EQ(overlay.Cutouts().size(), 2u);
}

TEST_F(CutoutsTest, ZoomInOnAnElement) {
    const SharedCutout cutout = overlay.AddCutout();
    Node& root = Create("").Root();
    Fiber fiber(MaskOverlayExtensions::AnimateHighlightUIElement(cutout, root, 0.1f, {}),
                FiberBucket::Manual);
    frameClock.step = 0.05f;
    fiber.Step();
    EXPECT_EQ(cutout->ViewportSize(), Vector2(4, 4));
    while (fiber.Step()) {
    }
    const Vector2 end = cutout->ViewportSize(), place = cutout->ViewportPosition();
    // Sets the final place directly. The comparison is exact, so the animation has to land on it
    // without any rest.
    MaskOverlayExtensions::SetOval(*cutout, root, root.GetRectangle().Size());
    EXPECT_EQ(cutout->ViewportSize(), end);
    EXPECT_EQ(cutout->ViewportPosition(), place);
}
