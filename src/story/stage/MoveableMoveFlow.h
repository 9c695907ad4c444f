// Makes something walk to a place, or turn on the spot. If it's already moving, the new move waits.
// The first one then ends without its final turn, unless EndTurnTransition is set, and the second
// one continues from there. This needs a motion controller next to the Moveable; without one, all
// moves run at once.
#pragma once
#include "IMoveableController.h"
#include "IMoveableMotionController.h"
#include "engine/node/component.h"

#include <vector>

// For things without steps, which glide.
class DefaultMoveableMotionController final : public IMoveableMotionController {
public:
    DefaultMoveableMotionController() { motion_.MoveSpeed = 2; }
    float DistanceThisFrame() const override;
    MoveableMotion& Motion() override { return motion_; }
    void Reset() override;

private:
    MoveableMotion motion_;
};

// The average speed of the first steps of a walk. Ignores leaps.
class AverageSpeed {
public:
    void Add(float distance, float dt);
    bool IsFull() const { return speedSamples_.size() == maxSamples; }
    float AvgSpeed() const { return avgSpeed_; }

private:
    static constexpr std::size_t maxSamples = 20;
    std::vector<float> speedSamples_;
    float avgSpeed_ = 0;
};

namespace MoveableMoveFlow {
// In metres. Shorter walks are left out, unless another move is still running.
constexpr float SMALL_DISTANCE_THRESHOLD = 0.4f;

Routine Move(Ref<Moveable> moveable, MoveableTarget way);
Routine Turn(Ref<Moveable> moveable, ::Quaternion finalDir, bool atOnce);

// The heading of a direction on the floor: 0 looks along z, 90 along x.
float CalculateBearing(Vector2 dir);
}  // namespace MoveableMoveFlow
