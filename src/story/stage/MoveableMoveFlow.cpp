#include "MoveableMoveFlow.h"

#include "Moveable.h"
#include "engine/node/node.h"
#include "foundation/log/log.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>
#include <numeric>

static constexpr LogCategory stageLog{"Stage"};

// ---------------------------------------------------------------- steps
float DefaultMoveableMotionController::DistanceThisFrame() const {
    return motion_.MoveSpeed * frameClock.step;
}

void DefaultMoveableMotionController::Reset() {
    motion_.MoveableState = MoveableState::Idle;
    motion_.HasMoveQueued = false;
}

void AverageSpeed::Add(float distance, float dt) {
    constexpr float leap = 0.2f;  // metres, and seconds
    if (IsFull() || distance <= 0 || distance > leap || dt <= 0 || dt > leap) return;
    speedSamples_.push_back(distance / dt);
    avgSpeed_ = std::accumulate(speedSamples_.begin(), speedSamples_.end(), 0.0f) /
                float(speedSamples_.size());
}

// ---------------------------------------------------------------- walking
namespace {
constexpr float arrivalDistance = 0.1f;

struct Walker {
    explicit Walker(const Moveable& moveable)
        : node(moveable.Owner()), component(node->Find<IMoveableMotionController>()) {}

    IMoveableMotionController& Controller() {
        if (auto* const beside = component.Get()) return *beside;
        return own;
    }
    MoveableMotion& Motion() { return Controller().Motion(); }
    bool IsActive() const { return node && node->Active(); }

    void Put(Vector3 position, const ::Quaternion& rotation) {
        if (!node) return;
        node->SetWorldRotation(rotation);
        node->SetWorldPosition(position);
    }

    // Called however a move ends. If another one is waiting, that continues from here.
    void SetIdle() {
        Motion().IsWithinIdleBlendDistance = false;
        Motion().MoveableState = MoveableState::Idle;
    }

    Ref<Node> node;
    Ref<IMoveableMotionController> component;
    DefaultMoveableMotionController own;
};
using WalkerPointer = std::shared_ptr<Walker>;

::Quaternion TurnedTowards(const ::Quaternion& turn, Vector3 direction) {
    const Vector3 angles = turn.Angles();
    const float bearing = MoveableMoveFlow::CalculateBearing({direction.x, direction.z});
    return ::Quaternion::FromAngles({angles.x, bearing, angles.z});
}

bool FacesSameDirection(const ::Quaternion& turn, const ::Quaternion& goal) {
    constexpr float almost = 0.999f;  // less than three degrees
    return Dot(turn({0, 0, 1}), goal({0, 0, 1})) > almost;
}

// The speed is the part of the turn that is done in a second.
Routine TurnAnimation(WalkerPointer walker, ::Quaternion toTargetRot, Vector3 targetPos,
                      float turnSpeed) {
    if (!walker->node) co_return;
    const Vector3 startPosition = walker->node->WorldPosition();
    const ::Quaternion startRotation = walker->node->WorldRotation();
    for (float share = 0; share < 1 && walker->node; co_yield NextStep) {
        if (walker->Motion().TurnAnimationSpeed > 0)
            turnSpeed = walker->Motion().TurnAnimationSpeed;
        share = std::min(share + turnSpeed * frameClock.step, 1.0f);
        walker->Put(Slerp(startPosition, targetPos, share),
                    Slerp(startRotation, toTargetRot, share));
    }
}

float DistanceLeft(const Walker& walker, const MoveableTarget& way) {
    return Length(way.TargetPosition - walker.node->WorldPosition());
}

void Correct(MoveableTarget& way, const Moveable& moveable, Walker& walker) {
    // Keeps the target while another move is running. Otherwise, people would walk back to where
    // they are now.
    const bool isOnAnother = walker.Motion().MoveableState != MoveableState::Idle;
    if (way.IsSkipping)
        way.Teleport = true;
    else if (!way.Teleport && !isOnAnother &&
             DistanceLeft(walker, way) < MoveableMoveFlow::SMALL_DISTANCE_THRESHOLD)
        way.TargetPosition = walker.node->WorldPosition();
    if (!(way.Speed > 0)) {
        Log::Warning(stageLog, "The speed of \"{0}\" must be above 0, not {1}", moveable.Name(),
                     way.Speed);
        way.Speed = 1;
    }
}

Routine WaitForEarlierMoves(WalkerPointer walker) {
    for (; walker->node && walker->Motion().MoveableState != MoveableState::Idle; co_yield NextStep)
        walker->Motion().HasMoveQueued = true;
}

// How far to go in this frame. Near the goal, the animation is already blending into standing, so
// its steps are too small, and the average speed is used.
float StepDistance(Walker& walker, AverageSpeed& average, float left) {
    // blendTime must match IDLE_ANIMATION_CROSS_FADE_DURATION in CharacterAnimator.h, otherwise
    // people slide when a walk ends, or still move their legs after it.
    constexpr float blendTime = 0.3f, nothing = 0.0001f;
    MoveableMotion& motion = walker.Motion();
    float step = walker.Controller().DistanceThisFrame();
    if (!motion.HasMoveQueued) {
        average.Add(step, frameClock.step);
        if (average.IsFull()) {
            const float blendDistance = average.AvgSpeed() * blendTime / motion.MoveAnimationSpeed;
            motion.IsWithinIdleBlendDistance = left < blendDistance;
            if (motion.IsWithinIdleBlendDistance) step = average.AvgSpeed() * frameClock.step;
        }
    }
    return step < nothing ? motion.MoveSpeed * frameClock.step : step;
}

// Waits for the first step of the animation, because people would otherwise glide ahead of their
// feet. After two frames, things without steps start anyway.
Routine WaitForFirstStep(WalkerPointer walker) {
    for (int frames = 2; frames > 0 && walker->component; --frames) {
        if (walker->Controller().DistanceThisFrame() > 0) co_return;
        co_yield NextStep;
    }
}

Routine Walk(WalkerPointer walker, MoveableTarget way) {
    co_yield WaitForFirstStep(walker);
    AverageSpeed average;
    for (; walker->IsActive(); co_yield NextStep) {
        MoveableMotion& motion = walker->Motion();
        const Vector3 position = walker->node->WorldPosition();
        const Vector3 toTarget = way.TargetPosition - position;
        const float left = Length(toTarget), step = StepDistance(*walker, average, left);
        const bool arrives = left <= step, isNear = arrives || left < arrivalDistance;
        if (arrives && way.EndTurnTransition) {
            motion.MoveableState = MoveableState::EndTransiton;
            co_yield TurnAnimation(walker, way.TargetRotation, way.TargetPosition, 1);
            co_return;
        }
        if (isNear && !way.EndTurnTransition) {
            if (!motion.HasMoveQueued)
                co_yield TurnAnimation(walker, way.TargetRotation, way.TargetPosition,
                                       motion.IdleTurnSpeed);
            co_return;
        }
        ::Quaternion rotation = walker->node->WorldRotation();
        if (!isNear)
            rotation = Slerp(rotation, TurnedTowards(rotation, toTarget),
                             motion.TurnSpeed * frameClock.step);
        walker->Put(position + toTarget * (step / left), rotation);
    }
}
}  // namespace

// ---------------------------------------------------------------- moves
float MoveableMoveFlow::CalculateBearing(Vector2 dir) {
    if (Length(dir) <= 0.00001f) return 0;
    const float degrees = std::atan2(dir.x, dir.y) * 57.29578f;
    const float bearing = dir.x < 0 ? degrees + 360 : degrees;
    return bearing >= 360 ? bearing - 360 : bearing;
}

Routine MoveableMoveFlow::Move(Ref<Moveable> moveable, MoveableTarget way) {
    if (!moveable) co_return;
    const auto walker = std::make_shared<Walker>(*moveable);
    Correct(way, *moveable, *walker);
    co_yield OnExit([walker, way] {
        walker->SetIdle();
        if (!walker->Motion().HasMoveQueued) walker->Put(way.TargetPosition, way.TargetRotation);
    });
    if (!way.IsSkipping) co_yield WaitForEarlierMoves(walker);

    MoveableMotion& motion = walker->Motion();
    motion.MoveSpeed = way.Speed;
    motion.HasMoveQueued = false;
    motion.WillEndTransition = way.EndTurnTransition;
    motion.TargetPosition = way.TargetPosition;
    if (way.Teleport || !walker->node) co_return;
    const float left = DistanceLeft(*walker, way);
    if (left < SMALL_DISTANCE_THRESHOLD) {  // already there, or brought here by the last move
        if (left < arrivalDistance &&
            FacesSameDirection(walker->node->WorldRotation(), way.TargetRotation))
            co_return;
        way.StartTurnTransition = false;
    }
    if (way.StartTurnTransition) {
        motion.MoveableState = MoveableState::StartTransiton;
        const Vector3 place = walker->node->WorldPosition();
        co_yield TurnAnimation(
            walker, TurnedTowards(walker->node->WorldRotation(), way.TargetPosition - place), place,
            1);
        walker->Controller().Reset();
    }
    walker->Motion().MoveableState = MoveableState::Moving;
    co_yield Walk(walker, way);
}

Routine MoveableMoveFlow::Turn(Ref<Moveable> moveable, ::Quaternion finalDir, bool atOnce) {
    if (!moveable) co_return;
    if (atOnce) {
        moveable->Owner().SetWorldRotation(finalDir);
        co_return;
    }
    const auto walker = std::make_shared<Walker>(*moveable);
    co_yield OnExit([walker, finalDir] {
        walker->SetIdle();
        if (!walker->Motion().HasMoveQueued && walker->node)
            walker->node->SetWorldRotation(finalDir);
    });
    walker->Motion().IsWithinIdleBlendDistance = false;
    co_yield WaitForEarlierMoves(walker);
    if (!walker->node) co_return;
    // Only this turn was waiting. If HasMoveQueued stayed true, people would always expect another
    // move.
    walker->Motion().HasMoveQueued = false;
    walker->Motion().MoveableState = MoveableState::TurningWithoutMove;
    co_yield TurnAnimation(walker, finalDir, walker->node->WorldPosition(), 1);
}
