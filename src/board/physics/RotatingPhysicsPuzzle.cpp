/*
 * Lets a finger turn the puzzle's drum around its centre. React adds up the small turns between
 * successive finger directions in angle_, and Move hands the sum to the drum in radians.
 */
#include "RotatingPhysicsPuzzle.h"

#include "PhysicsSystem.h"
#include "board/model/BoardTime.h"

#include <algorithm>
#include <cmath>

static constexpr float degreesPerRadian = 57.29578f;

// In degrees; none where one of them has no length.
static float SignedAngle(Vector2 from, Vector2 to) {
    const float lengths = sqrtf(Dot(from, from) * Dot(to, to));
    if (lengths < 1e-15f) return 0;
    // Rounding can push the quotient slightly beyond 1, where acosf would return NaN.
    const float angle = acosf(std::clamp(Dot(from, to) / lengths, -1.0f, 1.0f)) * degreesPerRadian;
    // The cross product gives the sign: from (1, 0) to (0, 1) it is 1, so the result is +90; the
    // other way round it is -90.
    return from.x * to.y - from.y * to.x >= 0 ? angle : -angle;
}

Vector2 RotatingPhysicsPuzzle::DirectionTo(Vector2 finger) const {
    const Vector2 way = finger - Centre();
    const float length = Length(way);
    return length > 1e-5f ? way / length : Vector2();
}

float RotatingPhysicsPuzzle::AngleFor(Vector2 finger) const {
    if (!isDragging_) return angle_;
    return angle_ + SignedAngle(lastDir_, DirectionTo(finger)) * rotationSpeedModifier;
}

// It has to be grabbed at one of its own cells, and then follows the finger wherever that goes.
void RotatingPhysicsPuzzle::React(const std::optional<Vector2>& finger) {
    if (!finger) return StopReacting();
    if (isDragging_) {
        const float angle = AngleFor(*finger);
        // Stirs the water only if the angle has really changed, not while a finger rests.
        if (std::exchange(angle_, angle) != angle) Physics().WaterSimulation()->Stir();
    } else if (!Covers({int(std::nearbyint(finger->x)), int(std::nearbyint(finger->y))})) {
        return;
    }
    isDragging_ = true;
    // Must follow AngleFor, which still needs the previous direction. At the exact centre this is
    // zero, so the next move turns nothing either.
    lastDir_ = DirectionTo(*finger);
}

void RotatingPhysicsPuzzle::Move() {
    drum_.ArriveAt(Centre(), angle_ / degreesPerRadian, BoardTime::DeltaTime());
}

void RotatingPhysicsPuzzle::AddTo(std::vector<float>& numbers) const {
    numbers.insert(numbers.end(), {angle_, float(isDragging_), lastDir_.x, lastDir_.y});
}
