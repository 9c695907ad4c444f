/*
 * Walks a person three units along z and checks in each frame that the body doesn't jump and that
 * the planted foot stays put. The fixture gives the person an id and lets them settle for half a
 * second; the walk is then a manual fiber that the test steps itself before each Frame.
 */
#include "../animation/person.h"
#include "story/locations/GameObjectId.h"
#include "story/stage/MoveableController.h"

namespace {
struct WalkingTest : PersonTest {
    WalkingTest() {
        frameClock.step = 1 / 60.0f;
        wrenna.Add<GameObjectId>().SetId("Wrenna");
        wrenna.SetActive(false);
        wrenna.SetActive(true);
        Wait(0.5f);
    }
    MoveableController moveables;
    Node& wrenna = AddPerson();
    CharacterAnimator& animator = *wrenna.Find<CharacterAnimator>();
    Vector3 Foot(const char* name) { return animator.TryGetBone(name)->WorldPosition(); }
};
}  // namespace

// The lower foot must stand still while the body moves over it.
TEST_F(WalkingTest, FeetDontSlideAndNobodyJumps) {
    Fiber walk(moveables.Move("Wrenna", {.TargetPosition = {0, 0, 3}}), FiberBucket::Manual);
    Vector3 place, left, right;
    int frames = 0;
    for (; frames < 600 && walk.Step(); ++frames) {
        Frame();
        const Vector3 step = wrenna.WorldPosition() - std::exchange(place, wrenna.WorldPosition());
        EXPECT_LT(step.z, 0.018f) << frames;
        const Vector3 newLeft = Foot("Foot_L"), newRight = Foot("Foot_R");
        const Vector3 slide = newLeft.y < newRight.y ? newLeft - left : newRight - right;
        left = newLeft, right = newRight;
        // The first slide is measured from a zero vector, not from a foot, so the start is left
        // out.
        if (place.z > 0.1f && place.z < 2.7f) EXPECT_LT(std::abs(slide.z), 0.012f) << frames;
    }
    EXPECT_LT(frames, 400);
    EXPECT_NEAR(place.z, 3, 0.001f);
}
