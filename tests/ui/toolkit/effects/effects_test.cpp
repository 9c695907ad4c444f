#include "../input/touch_screen.h"
#include "foundation/fibers/fiber.h"
#include "ui/toolkit/effects/CameraShaker.h"

TEST_F(TouchScreen, CamerasReturnToTheirPlaceAfterAShake) {
    Node& camera = AddCamera(20).Owner();
    frameClock.step = 0.05f;
    for (const Vector2 place : {Vector2{0, 0}, Vector2{300, 40}}) {
        camera.position = Vector3(place);
        Fiber shake(CameraShaker::ShakeDecreasing(1, 20, 60, 1));
        Frame(3);
        const Vector2 moved = Vector2(camera.position) - place;
        EXPECT_GT(Length(moved), 1);
        EXPECT_LT(Length(moved), 30);
        EXPECT_TRUE(CameraShaker::isShaking);
        Fiber second(CameraShaker::ShakeDecreasing(0.2f, 20, 60, 1));
        shake.Terminate();
        Frame(20);
        EXPECT_EQ(Vector2(camera.position), place);
        EXPECT_FALSE(CameraShaker::isShaking);
    }
}
