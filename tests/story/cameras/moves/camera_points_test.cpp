/*
 * Checks how camera points become known when their nodes join the scene. Enabled points compete to
 * be the default, and points with an id are entered in the location registry of the camera system.
 * Destroying a node must take back its own entry and no other.
 */
#include "PlaceWithCamera.h"
#include "foundation/log/recorded_log.h"
#include "story/locations/GameObjectId.h"

namespace {
using CameraPointsTest = PlaceWithCamera;

TEST_F(CameraPointsTest, FirstEnabledPointIsTheDefault) {
    DefaultCameraPointHandler defaults;
    EXPECT_EQ(defaults.Point(), nullptr);
    CameraPoint* points[2];
    for (CameraPoint*& point : points) {
        Node& node = tree.CurrentScene().AddChild("Point");
        point = &node.Add<CameraPoint>();
        node.Add<DefaultCameraPoint>();
    }
    EXPECT_EQ(defaults.Point(), points[0]);
    points[0]->Owner().SetActive(false);
    EXPECT_EQ(defaults.Point(), points[1]);
    // The default changes without a frame here, while the tests of locations below run one after
    // Destroy().
    points[1]->Owner().Destroy();
    EXPECT_EQ(defaults.Point(), nullptr);
}

// ---------------------------------------------------------------- named locations
TEST_F(CameraPointsTest, CameraPointsBecomeLocations) {
    CameraLocationRegistry& locations = system.cameraLocationRegistry;
    const auto add = [&](const char* name) -> Node& {
        // The node is complete before it joins the tree, so its id is already set when the
        // location is registered.
        auto node = std::make_unique<Node>(name);
        node->Add<CameraPoint>();
        node->Add<GameObjectId>().SetId("door");
        node->Add<CameraLocation>();
        return tree.CurrentScene().Add(std::move(node));
    };
    RecordedLog log;
    Node& first = add("First");
    const auto door = locations.TryGetLocation("door");
    // The registered location reads the live node, so a later move shows in it.
    first.position = {0, 0, 4};
    EXPECT_EQ(door->Position(), Vector3(0, 0, 4));

    Node& second = add("Second");
    EXPECT_EQ(log.Take(), "error Cameras: Camera location 'Second' with id door already added\n");
    // The second node was refused, so its end mustn't remove the first one's entry under the same
    // id.
    second.Destroy();
    Frames();
    EXPECT_EQ(locations.TryGetLocation("door"), door);

    // The registry forgets the location, but the one held in door must stay usable without its
    // node.
    first.Destroy();
    Frames();
    EXPECT_EQ(locations.TryGetLocation("door"), nullptr);
    EXPECT_EQ(door->Position(), Vector3(0, 0, 0));  // where it was when it was added
}

TEST_F(CameraPointsTest, CustomizablesBecomeLocationsToo) {
    CameraLocationRegistry& locations = system.cameraLocationRegistry;
    auto seat = std::make_unique<Node>("Seat");
    seat->Add<LifecycleBroadcaster>();
    seat->Add<CustomizableMarker>().SetCustomizableId("seat");
    seat->Find<CustomizableMarker>()->OnMembersRead();
    seat->AddChild("View").Add<CameraPoint>();
    Node& placed = tree.CurrentScene().Add(std::move(seat));
    ASSERT_TRUE(locations.TryGetLocation("seat"));

    // If the name is taken over by another location, the first owner doesn't remove that one.
    locations.RemoveLocation("seat");
    const auto fixed = std::make_shared<const CameraLocationInfo>(Vector3(), Quaternion(), 60, "",
                                                                  CameraFOVAxis::Vertical, 0);
    locations.AddLocation("seat", fixed, "");
    placed.Destroy();
    Frames();
    EXPECT_EQ(locations.TryGetLocation("seat"), fixed);
}
}  // namespace
