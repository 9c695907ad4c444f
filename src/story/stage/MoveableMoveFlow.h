// How something walks to a place, or turns where it stands. While one way goes on, the next one
// waits: then the first ends without turning as it was to stand, and the second goes on from there.
// Only a motion controller beside the Moveable knows of others; without one, all go at once.
#pragma once
#include "IMoveableController.h"
#include "IMoveableMotionController.h"
#include "engine/node/component.h"

#include <vector>

// For what has no steps of its own: it glides.
class DefaultMoveableMotionController final : public IMoveableMotionController {
public:
    DefaultMoveableMotionController() { motion_.MoveSpeed = 2; }
    float DistanceThisFrame() const override;
    MoveableMotion& Motion() override { return motion_; }
    void Reset() override;

private:
    MoveableMotion motion_;
};

// Of the first steps of a way; leaps don't count.
class AverageSpeed {
public:
    void Add(float distance, float dt);
    bool IsFull() const { return speedSamples_.size() == mostSamples; }
    float AvgSpeed() const { return avgSpeed_; }

private:
    static constexpr std::size_t mostSamples = 20;
    std::vector<float> speedSamples_;
    float avgSpeed_ = 0;
};

namespace MoveableMoveFlow {
constexpr float SMALL_DISTANCE_THRESHOLD = 0.4f;  // nobody walks as little as that

Routine Move(Ref<Moveable> moveable, MoveableWay way);
Routine Turn(Ref<Moveable> moveable, ::Turn finalDir, bool atOnce);

// The heading of a direction on the floor: 0 looks along z, 90 along x.
float CalculateBearing(Vector2 dir);
}  // namespace MoveableMoveFlow
