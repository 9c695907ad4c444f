/*
 * Turns the finger's way round the centre into an angle for the drum. HandleTouch only changes
 * angle_, and Move passes it on to the physics body.
 */
#include "RotatingPhysicsPuzzle.h"

#include "board/model/Directions.h"
#include "board/physics/PhysicsSystem.h"
#include "board/systems/BoardTime.h"

// A finger that goes 10 degrees round the centre turns the drum by 7.
float RotatingPhysicsPuzzle::AngleFor(Vector2 finger) const {
    if (!isDragging_) return angle_;
    return angle_ + SignedAngle(lastDir_, Normalised(finger - Centre())) * rotationSpeedModifier;
}

// The player must start to drag on one of the puzzle's cells. After that, the drum follows the
// finger everywhere.
void RotatingPhysicsPuzzle::HandleTouch(const std::optional<Vector2>& finger) {
    if (!finger) return EndTouch();
    if (isDragging_) {
        const float angle = AngleFor(*finger);
        if (std::exchange(angle_, angle) != angle) Physics().WaterSimulation()->ResetChangeTimer();
    } else if (!Covers(NearestCell(*finger))) {
        return;
    }
    isDragging_ = true;
    // The next call measures from here, so small turns add up and angle_ can go past 360.
    lastDir_ = Normalised(*finger - Centre());
}

void RotatingPhysicsPuzzle::Move() {
    constexpr float degreesPerRadian = 57.29578f;
    drum_.MoveInOneStep(Centre(), angle_ / degreesPerRadian, BoardTime::DeltaTime());
}

void RotatingPhysicsPuzzle::AppendState(std::vector<float>& numbers) const {
    numbers.insert(numbers.end(), {angle_, float(isDragging_), lastDir_.x, lastDir_.y});
}
