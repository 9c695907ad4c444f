#include "engine/draw/texture.h"
#include "story/cameras/RenderLayers.h"
#include "story/cameras/SecondaryLocationCamera.h"
#include "story/cameras/moves/PlaceWithCamera.h"
#include "story/cameras/rig/CameraProjectionCalculator.h"

#include <cmath>
#include <numbers>

namespace {
using LocationCameraTest = PlaceWithCamera;

void ExpectNear(Vector3 a, Vector3 b, float most = 1e-3f) {
    EXPECT_LT(Length(a - b), most) << ToText(a) << " is not " << ToText(b);
}

TEST_F(LocationCameraTest, ShiftedLensesMoveThePicture) {
    screenSize = {600, 1000};
    const float up = tanf(30 * 3.14159265f / 180) * 10;  // half the visible height at this distance
    struct {
        CameraFOVAxis axis;
        float shift, horizontalShift;
        Vector3 place, seenAt;
    } const cases[] = {
        {CameraFOVAxis::Vertical, 0, 0, {0, up, 10}, {0.5f, 1, 10}},
        {CameraFOVAxis::Horizontal, 0, 0, {up, 0, 10}, {1, 0.5f, 10}},
        {CameraFOVAxis::Vertical, 0, -0.5f, {0, 0, 10}, {0.75f, 0.5f, 10}},
        {CameraFOVAxis::Vertical, 0.5f, 1, {0, 0, 10}, {0, 0.25f, 10}},
        {CameraFOVAxis::Horizontal, 0.5f, 0, {0, 0, 10}, {0.5f, 0.35f, 10}},
    };
    for (const auto& c : cases) {
        camera.SetFOVAxis(c.axis);
        camera.SetShift(c.shift);
        camera.SetHorizontalShift(c.horizontalShift);
        ExpectNear(camera.WorldToViewportPoint(c.place), c.seenAt);
    }
    // Nearer points still have a smaller depth.
    const Projection lens = *camera.TryGetCamera()->ownProjection;
    const auto depth = [&](float z) { return lens.rows[2][2] + lens.rows[2][3] / z; };
    EXPECT_LT(depth(2), depth(50));
}

TEST(CameraProjectionCalculator, ConvertsAnglesBetweenBothAxes) {
    using namespace CameraProjectionCalculator;
    using enum CameraFOVAxis;
    const float across = ConvertFieldOfView(Vertical, Horizontal, 0.3f, 60, 0.5f);
    EXPECT_NEAR(across, 32.2f, 0.05f);
    EXPECT_NEAR(ConvertFieldOfView(Horizontal, Vertical, 0.3f, across, 0.5f), 60, 0.01f);
    EXPECT_EQ(ConvertFieldOfView(Horizontal, Horizontal, 0, 77, 0), 77);
}

TEST_F(LocationCameraTest, AResizedWindowDistortsNothing) {
    camera.SetFOVAxis(CameraFOVAxis::Horizontal);
    const auto fromMiddle = [&] { return camera.WorldToViewportPoint({1, 0, 10}).x - 0.5f; };
    const float onAPhone = fromMiddle();
    screenSize = {750, 1000};
    EXPECT_NEAR(fromMiddle(), onAPhone, 1e-4f);
    screenSize = {1500, 1000};  // shows twice as much of the place from left to right
    EXPECT_NEAR(fromMiddle(), onAPhone / 2, 1e-4f);
    const Vector3 right = camera.WorldToViewportPoint({1, 0, 10}),
                  top = camera.WorldToViewportPoint({0, 1, 10});
    EXPECT_NEAR((right.x - 0.5f) * 1500, (top.y - 0.5f) * 1000, 0.01f);
}

TEST_F(LocationCameraTest, PlaceFitsBetweenTheButtonColumns) {
    using enum CameraFOVAxis;
    const float edge = 10 * tanf(camera.FieldOfView() * std::numbers::pi_v<float> / 360);
    const auto fromMiddle = [&](CameraFOVAxis axis) {  // in units of the canvas
        camera.SetFOVAxis(axis);
        const float width = std::max(1080.0f, 1920 * screenSize.x / screenSize.y);
        return (camera.WorldToViewportPoint({edge, 0, 10}).x - 0.5f) * width;
    };
    for (const Vector2 screen : {Vector2(540, 960), Vector2(1080, 2400), Vector2(750, 1000)}) {
        screenSize = screen;
        const float width = std::max(1080.0f, 1920 * screen.x / screen.y);
        EXPECT_NEAR(fromMiddle(BetweenButtons), width / 2 - 170, 0.5f) << screen.y;
    }
    screenSize = {1600, 900};  // so wide that the columns don't matter
    EXPECT_NEAR(fromMiddle(BetweenButtons), fromMiddle(Horizontal), 0.01f);
}

TEST_F(LocationCameraTest, TallScreensShowTheSameWidth) {
    camera.SetFOVAxis(CameraFOVAxis::Vertical);
    camera.SetShift(-0.5f);
    const auto seen = [&](Vector2 screen) {  // in widths of the screen, from its middle
        screenSize = screen;
        const Vector3 at = camera.WorldToViewportPoint({1, -1, 10});
        return Vector2{at.x - 0.5f, (at.y - 0.5f) * screen.y / screen.x};
    };
    const Vector2 onAShortOne = seen({900, 1600}), onALongOne = seen({900, 2000});
    EXPECT_NEAR(onALongOne.x, onAShortOne.x, 1e-4f);
    EXPECT_NEAR(onALongOne.y, onAShortOne.y, 1e-4f);
}

TEST_F(LocationCameraTest, TemporaryCameraReplacesTheRig) {
    int changes = 0;
    const Connection heard = camera.ValuesChanged.Connect([&] { ++changes; });
    camera.SetPosition({1, 2, 3});
    camera.SetShift(0.25f);
    Node& other = tree.CurrentScene().AddChild("Other");
    Camera& temporary = other.Add<Camera>();
    other.position = {7, 0, 0};

    camera.SetTemporaryCamera(&temporary);
    ExpectNear(camera.Position(), {7, 0, 0});
    camera.SetFieldOfView(33);
    EXPECT_EQ(temporary.fieldOfView, 33);
    EXPECT_EQ(changes, 3);
    camera.SetShift(1);  // a temporary camera's lens can't be shifted
    EXPECT_EQ(camera.Shift(), 0);
    EXPECT_EQ(changes, 3);

    camera.SetTemporaryCamera(nullptr);
    ExpectNear(camera.Position(), {1, 2, 3});
    EXPECT_EQ(camera.Shift(), 0.25f);
    EXPECT_EQ(camera.FieldOfView(), 60);
}

TEST_F(LocationCameraTest, WithoutAFactoryTheMainCameraIsAdopted) {
    CameraFactoryRegistry none;
    LocationCamera poor(none);
    camera.SetActive(false);
    EXPECT_EQ(poor.TryGetCamera(), nullptr);
    ExpectNear(poor.WorldToViewportPoint({3, 2, 1}), {3, 2, 1});
    Camera& main = tree.CurrentScene().AddChild("Main").Add<Camera>();
    EXPECT_EQ(poor.TryGetCamera(), &main);
    none.Register(*factories.TryGetFactory());
    EXPECT_EQ(poor.TryGetCamera(), &main);
}

struct OwnLayers : Component, ICustomLayerMask {};

TEST_F(LocationCameraTest, ShownPlaceIsMovedToTheCamerasLayer) {
    Node& place = tree.AddScene("Workroom");
    Node& table = place.AddChild("Table");
    Node& person = place.AddChild("Person");
    Node& mirror = table.AddChild("Mirror");
    place.SetLayerRecursively(3);
    person.layer = RenderLayers::Characters;
    mirror.Add<OwnLayers>();
    std::vector<int> layers;
    const Connection heard = camera.CameraAppliedLayerMask.Connect(
        [&](int layer, const Camera&) { layers.push_back(layer); });

    Frames();
    EXPECT_EQ(table.layer, 3);  // no camera shows this place yet
    camera.SetExclusiveScene(&place);
    Frames(2);
    EXPECT_EQ(layers, (std::vector{0, 0}));
    EXPECT_EQ(table.layer, RenderLayers::Default);
    EXPECT_EQ(mirror.layer, 3);
    EXPECT_EQ(person.layer, RenderLayers::Characters);

    SecondaryLocationCamera second(camera, factories);
    second.SetEnabled(true);
    second.SetExclusiveScene(&place);
    camera.SetExclusiveScene(nullptr);
    Frames();
    EXPECT_EQ(table.layer, RenderLayers::SecondaryLocation);
    EXPECT_EQ(person.layer, RenderLayers::SecondaryLocation);
}

TEST_F(LocationCameraTest, SecondCameraDrawsTheSameViewToATexture) {
    SecondaryLocationCamera second(camera, factories);
    second.SetEnabled(true);
    const std::shared_ptr<Target> texture = second.RenderTexture();
    second.SetEnabled(true);
    EXPECT_EQ(second.RenderTexture(), texture);

    camera.SetPosition({4, 5, 6});
    camera.SetHorizontalShift(0.5f);
    screenSize = {400, 300};
    Frames();
    EXPECT_EQ(second.RenderTexture()->Width(), 400);
    const Camera& copy = *second.TryGetCamera();
    EXPECT_EQ(copy.target, second.RenderTexture());
    ExpectNear(copy.WorldToViewport({4, 5, 16}), camera.WorldToViewportPoint({4, 5, 16}));

    second.SetEnabled(false);
    EXPECT_EQ(second.RenderTexture(), nullptr);
    EXPECT_FALSE(copy.Running());
}
}  // namespace
