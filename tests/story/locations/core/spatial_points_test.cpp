/*
 * Places points in a scene and checks what is reported to projection areas on views. Each frame
 * the points go through the camera into the coordinates of an area, and the area's controller
 * raises PointMoved, which Listen writes to the log. NextFrame has to run before a new or moved
 * point is seen, except after RefreshAll, which reports at once.
 */
#include "engine/node/failures.h"
#include "story/cameras/still_camera.h"
#include "story/locations/core/SpatialPoints.h"
#include "ui/views/canvas/canvas_views.h"

namespace {
// With this camera, positions in the place are already positions on the screen.
struct PointsOnViews : CanvasViewsTest {
    PointsOnViews() {
        // A static, so the component is registered once and not again for each test.
        static const bool registered =
            (RegisterComponent<SpatialPointProjectionArea>("SpatialPointProjectionArea"), true);
        (void)registered;
    }

    SpatialPoint& AddPoint(std::string name, Vector3 place) {
        Node& node = tree.CurrentScene().AddChild(std::move(name));
        node.position = place;
        return node.Add<SpatialPoint>();
    }

    // Says "Lamp 0 0 1": a name, and its position on the area.
    Connection Listen(const TestView& view) {
        ISpatialPointProjectionAreaController* const controller =
            areas.GetController(*view.Owner().FindBelow<SpatialPointProjectionArea>());
        return controller->PointMoved.Connect([](const SpatialPoint& point, Vector3 place) {
            const auto number = [](float value) { return " " + std::to_string(int(value)); };
            AddToLog(point.Owner().name + number(place.x) + number(place.y) + number(place.z));
        });
    }

    void NextFrame() {
        ++frameClock.frame;
        Frame();
    }

    StillCamera camera;
    SpatialPointController points;
    SpatialPointProjectionAreaHandler areas{camera, points, stack};
    static constexpr const char* area =
        "children: { Area: { place: { x: 100, width: 200, height: 200 }, "
        "SpatialPointProjectionArea: {} } }";
};
}  // namespace

TEST_F(PointsOnViews, AreReportedOnceAndWhenTheyMove) {
    const TestView& view = Show(area);
    const TestView& other = Show(area);
    const Connection moved = Listen(view);
    SpatialPoint& lamp = AddPoint("Lamp", {0.5f, 0.5f, 3});
    AddPoint("Behind", {0.75f, 0.5f, -1});
    NextFrame();
    // The middle of the screen is 0, and a quarter of its width is 270. The area lies 100 to the
    // right, so 0.5 gives 0 - 100 and 0.75 gives 270 - 100. The last number only tells the side of
    // the camera: a depth of 3 becomes 1.
    EXPECT_EQ(TakeLog(), "Lamp -100 0 1 Behind 170 0 -1");
    NextFrame();
    EXPECT_EQ(TakeLog(), "");

    // A point that was away for a while isn't reported again unless it has moved.
    lamp.Owner().SetActive(false);
    lamp.Owner().SetActive(true);
    NextFrame();
    EXPECT_EQ(TakeLog(), "");
    lamp.Owner().position.x = 0.25f;
    NextFrame();
    EXPECT_EQ(TakeLog(), "Lamp -370 0 1");
    areas.GetController(*view.Owner().FindBelow<SpatialPointProjectionArea>())->RefreshAll();
    // The lamp comes last now, having been switched off and on again.
    EXPECT_EQ(TakeLog(), "Behind 170 0 -1 Lamp -370 0 1");

    // Other areas may disappear, and the remaining ones are still updated.
    other.Owner().SetActive(false);
    other.Owner().Destroy();
    lamp.Owner().Destroy();
    NextFrame();
    AddPoint("Seat", {0.5f, 0.5f, 1});
    NextFrame();
    EXPECT_EQ(TakeLog(), "Seat -100 0 1");
}

TEST_F(PointsOnViews, NeedAView) {
    Node& node = tree.CurrentScene().AddChild("Lost");
    node.AddRectangle();
    // This has to exist before the component is added, as the failure is recorded while adding it.
    const RecordedFailures failures;
    const auto& lost = node.Add<SpatialPointProjectionArea>();
    ASSERT_EQ(failures.all.size(), 1u);
    EXPECT_NE(failures.all[0].find("Cannot find view for Lost"), std::string::npos);
    EXPECT_FALSE(areas.GetController(lost));
}
