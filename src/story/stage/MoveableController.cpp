#include "MoveableController.h"

#include "IMoveableMotionController.h"
#include "MoveableMoveFlow.h"
#include "engine/node/node.h"
#include "foundation/time/clock.h"
#include "story/locations/GameObjectId.h"
#include "story/locations/IStageGuest.h"

// ---------------------------------------------------------------- all moveables
static std::string IdOfMoveable(const Moveable& moveable) {
    const auto* const id = moveable.Owner().Find<IObjectId>();
    return id ? id->Id() : std::string();
}

void MoveableController::InitializeComponent(Moveable& component) {
    if (StageOf(component.Owner()) != stage_) return;
    if (std::string id = IdOfMoveable(component); !id.empty())
        moveables_[std::move(id)] = component;
}

void MoveableController::TeardownComponent(Moveable& component) {
    if (StageOf(component.Owner()) != stage_) return;
    const auto found = moveables_.find(IdOfMoveable(component));
    if (found == moveables_.end()) return;
    StopFollow(found->first);
    moveables_.erase(found);
}

Moveable* MoveableController::TryGetMoveable(std::string_view id) {
    const auto found = moveables_.find(id);
    return found != moveables_.end() ? found->second.Get() : nullptr;
}

void MoveableController::Reset(std::string_view id) {
    if (auto* const moveable = TryGetMoveable(id)) moveable->ResetPosition();
}

// ---------------------------------------------------------------- following something else
static void PlaceMoveable(Node& moved, const Node& target, const FollowedCoordinates& how) {
    Vector3 position = moved.WorldPosition(), angles = moved.WorldRotation().Angles();
    const Vector3 there = target.WorldPosition();
    if (how.XPos) position.x = there.x;
    if (how.YPos) position.y = there.y;
    if (how.ZPos) position.z = there.z;
    if (how.XRot || how.YRot || how.ZRot) {
        const Vector3 turned = target.WorldRotation().Angles();
        if (how.XRot) angles.x = turned.x;
        if (how.YRot) angles.y = turned.y;
        if (how.ZRot) angles.z = turned.z;
        moved.SetWorldRotation(Quaternion::FromAngles(angles));
    }
    moved.SetWorldPosition(position + how.Offset);
}

void MoveableController::PlaceAtTransform(std::string_view id, const Node& transform,
                                          const FollowedCoordinates& how) {
    StopFollow(id);
    if (auto* const moveable = TryGetMoveable(id)) PlaceMoveable(moveable->Owner(), transform, how);
}

// If time is 0 or less, there is no limit.
static Routine Follow(Ref<Node> moved, Ref<Node> target, FollowedCoordinates how, float time) {
    const bool hasEnd = time > 0;
    for (; moved && target; co_yield NextStep) {
        PlaceMoveable(*moved, *target, how);
        if (hasEnd && time <= 0) co_return;
        time -= frameClock.step;
    }
}

void MoveableController::FollowTransform(std::string_view id, Node& transform,
                                         const FollowedCoordinates& how, float autoStop) {
    auto* const moveable = TryGetMoveable(id);
    if (!moveable) return;
    StopFollow(id);
    followFibers_[std::string(id)].Start(Follow(moveable->Owner(), transform, how, autoStop));
}

void MoveableController::StopFollow(std::string_view id) {
    if (const auto found = followFibers_.find(id); found != followFibers_.end())
        followFibers_.erase(found);
}

// ---------------------------------------------------------------- moves
// The fiber stays in the list even if nothing steps it any more, so that StopMove can end it.
std::shared_ptr<Fiber> MoveableController::AddMove(const std::string& id, Routine way) {
    auto& fibers = moveFibers_[id];
    std::erase_if(fibers, [](const auto& fiber) { return fiber->IsTerminated(); });
    return fibers.emplace_back(std::make_shared<Fiber>(std::move(way), FiberBucket::Manual));
}

// A skipped move ends all earlier ones, because they would still walk on to their own goals.
Routine MoveableController::Move(std::string id, MoveableTarget way) {
    StopFollow(id);
    if (way.IsSkipping) StopMove(id);
    auto* const moveable = TryGetMoveable(id);
    if (!moveable) co_return;
    const auto fiber = AddMove(id, MoveableMoveFlow::Move(*moveable, way));
    while (fiber->Step()) co_yield NextStep;
}

Routine MoveableController::Turn(std::string id, ::Quaternion targetRotation, bool teleport,
                                 bool isSkipping) {
    if (isSkipping) StopMove(id);
    auto* const moveable = TryGetMoveable(id);
    if (!moveable) co_return;
    const auto fiber =
        AddMove(id, MoveableMoveFlow::Turn(*moveable, targetRotation, teleport || isSkipping));
    while (fiber->Step()) co_yield NextStep;
}

void MoveableController::StopMove(std::string_view id) {
    if (const auto found = moveFibers_.find(id); found != moveFibers_.end()) {
        const auto fibers = std::move(found->second);
        moveFibers_.erase(found);
        for (const auto& fiber : fibers) fiber->Terminate();
    }
    auto* const moveable = TryGetMoveable(id);
    if (!moveable) return;
    if (auto* const controller = moveable->Owner().Find<IMoveableMotionController>())
        controller->Reset();
}
