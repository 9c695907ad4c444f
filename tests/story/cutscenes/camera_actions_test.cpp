#include "engine/node/templates.h"
#include "story/cameras/moves/CameraLocationRegistry.h"
#include "story/cameras/moves/CustomizableSelectionAnimator.h"
#include "story/cameras/still_camera.h"
#include "story/cutscenes/CameraActions.h"
#include "test_actions.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace {
struct NoCameraPoint : IDefaultCameraPointHandler {
    CameraPoint* Point() const override { return nullptr; }
};

class CameraScenes : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterTestActions(); }
    CameraScenes() {
        frameClock = {.step = 0.25f};
        stage.system.logicRegistry.Register(add);
        stage.system.logicRegistry.Register(move);
        stage.system.logicRegistry.Register(reset);
    }
    ~CameraScenes() override { frameClock = {}; }

    // Adds the poses "door" at x = 4 and "sea" at x = 8, then plays these records.
    void Begin(const std::string& records) {
        player.Start(
            stage
                .Scene(
                    Quoted("{ groups: [{ actions: ["
                           "{ _type_: 'AddCameraLocation', locationId: 'door', position: { x: 4 }, "
                           "motionType: 'calm' },"
                           "{ _type_: 'AddCameraLocation', locationId: 'sea', position: { x: 8 }, "
                           "fieldOfView: 30 }," +
                           records + "] }] }"))
                ->Run());
    }
    // The camera's x, once for each frame.
    std::string CameraPath(int frames) {
        std::string way;
        for (; frames > 0; --frames) {
            ++frameClock.frame;
            player.Step();
            way += Format("{0} ", camera.position.x);
        }
        return way;
    }

    const Templates templates{
        [](const std::string& path) -> std::expected<std::string, std::string> {
            if (path != CameraActionAnimations::path) return std::unexpected("no such file");
            return "{ defaultCurve: { keys: [{ out: 1 }, { time: 1, value: 1, in: 1 }] } }";
        }};
    TestStage stage;
    StillCamera camera;
    CameraLocationRegistry locations;
    NoCameraPoint point;
    AddCameraLocationActionLogic add{locations, point};
    MoveCameraLogic move{camera, locations};
    ResetCameraPositionLogic reset{camera, point};
    Fiber player{FiberBucket::Manual};
};
}  // namespace

TEST_F(CameraScenes, MoveTheCameraAndLeaveItOnItsGoal) {
    const struct {
        const char *what, *records, *way;
    } cases[] = {
        {"at once", "{ _type_: 'PlaceCamera', locationId: 'door' }", "4 4 "},
        {"an unknown pose", "{ _type_: 'PlaceCamera', locationId: 'gone' }", "0 0 "},
        {"along its curve", "{ _type_: 'PlaceCamera', locationId: 'door', animate: true }",
         "0 1 2 3 4 4 "},
        {"faster than its curve",
         "{ _type_: 'PlaceCamera', locationId: 'door', animate: true, "
         "overrideDuration: true, duration: 0.5 }",
         "0 2 4 4 "},
        {"from the goal of the previous move",
         "{ _type_: 'PlaceCamera', locationId: 'door', animate: true, parallel: true }, "
         "{ _type_: 'WaitAction', duration: 0.5 }, "
         "{ _type_: 'PlaceCamera', locationId: 'sea', animate: true }",
         "0 1 2 4 5 6 7 8 8 "},
    };
    for (const auto& [what, records, way] : cases) {
        camera = {};
        Begin(records);
        EXPECT_EQ(CameraPath(int(std::ranges::count(std::string_view(way), ' '))), way) << what;
        player.Terminate();
        EXPECT_FALSE(locations.TryGetLocation("door")) << "poses end with their scene";
    }
    EXPECT_EQ(camera.lens.fieldOfView, 30);
    EXPECT_FALSE(camera.handheld);
}

TEST_F(CameraScenes, CancelledMoveEndsAtItsGoal) {
    Begin("{ _type_: 'PlaceCamera', locationId: 'door', animate: true }");
    EXPECT_EQ(CameraPath(2), "0 1 ");
    player.Terminate();
    EXPECT_EQ(camera.position.x, 4);
}

TEST_F(CameraScenes, ExistingLocationsAreNotReplaced) {
    const auto own = std::make_shared<CameraLocationInfo>(Vector3{1, 0, 0}, Quaternion(), 60.0f, "",
                                                          CameraFOVAxis::Vertical, 0.0f);
    locations.AddLocation("door", own, "Door");
    Begin("{ _type_: 'PlaceCamera', locationId: 'door' }");
    CameraPath(2);
    EXPECT_EQ(camera.position.x, 1);
    player.Terminate();
    EXPECT_EQ(locations.TryGetLocation("door"), own);
}
