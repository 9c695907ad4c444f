/*
 * Moves things in a scene along a straight line between named points, following the level's moves,
 * its time or its result. Each Run looks up both of its points first and ends if one is missing,
 * so points must be registered before the record runs. The first two logics then wait for an
 * attempt and follow it while it runs. The third waits for the final state and starts from
 * wherever the thing is by then.
 */
#include "LevelCutsceneMoveables.h"

#include "ILevelCutscenesController.h"
#include "OngoingAttempt.h"
#include "board/goals/LevelAttemptData.h"
#include "engine/node/node.h"
#include "foundation/log/log.h"
#include "foundation/time/clock.h"
#include "story/stage/IMoveableController.h"
#include "story/stage/Moveable.h"

#include <algorithm>

// ---------------------------------------------------------------- records
void LevelCutsceneMoveableData::Members(MemberList& m) {
    ParallelActionData::Members(m);
    m("mid", MoveableID);
    m("fspi", FocalStartPointId);
    m("fdpi", FocalDestinationPointId);
}

void LevelCutsceneTimedMoveableData::Members(MemberList& m) {
    LevelCutsceneMoveableData::Members(m);
    m("mptg", MaxPercentageTowardsDestination);
}

void LevelCutsceneEndStateMoveableLogicData::Members(MemberList& m) {
    ParallelActionData::Members(m);
    m("mid", MoveableID);
    m("pwi", PointWonId);
    m("pli", PointLostId);
    m("ant", AnimationTime);
}

// ---------------------------------------------------------------- paths
namespace {
struct Way {
    Vector3 from, to;

    void MoveAlong(Moveable& thing, float part) const {
        thing.Owner().SetWorldPosition(LerpNoClamp(from, to, std::clamp(part, 0.0f, 1.0f)));
    }
};

// False if there's no such point. The record then does nothing, and the scene goes on.
bool FindPoint(const ILevelCutscenesController& controller, const std::string& id, Vector3& place) {
    const bool isKnown = controller.TryFindFocalPoint(id, place);
    if (!isKnown)
        Log::Error(LogCategory{"cutscenes"}, "Cannot find level focal point with id: {0}", id);
    return isKnown;
}

// From 0 to 1. If there was nothing to use up, returns 1.
float UsedFraction(float left, float all) {
    // With 15 of 20 left this gives 0.25. More left than the full amount, such as 25 of 20 after
    // extra moves, counts as nothing used and gives 0.
    return all > 0 ? 1 - std::clamp(left / all, 0.0f, 1.0f) : 1;
}
}  // namespace

Routine LevelCutsceneMoveableLogic::Run(const LevelCutsceneMoveableData& data, ActionRun&) {
    constexpr float easing = 5;  // share of the remaining way, per second
    Way way;
    if (!FindPoint(services_.controller, data.FocalStartPointId, way.from) ||
        !FindPoint(services_.controller, data.FocalDestinationPointId, way.to))
        co_return;
    while (!services_.controller.IsReady()) co_yield NextStep;
    const OngoingAttempt attempt(services_.controller);
    const auto* const moves = attempt.Get<LevelAttemptMovesReader>();
    const Ref<Moveable> thing = services_.moveables.TryGetMoveable(data.MoveableID);
    if (!moves) co_return;
    // The attempt is checked before moves is read, because the reader may only be used while the
    // attempt runs. The thing is checked again on each step too.
    for (float progress = 0; thing && attempt.IsRunning() && moves->CurrentMoves() >= 1;
         co_yield NextStep) {
        const float target = UsedFraction(float(moves->CurrentMoves()), float(moves->MaxMoves()));
        // A step of 0.02 s covers 0.1 of the gap, so with a target of 0.5 progress goes from 0 to
        // 0.05, then to 0.095. The clamp keeps a frame longer than 0.2 s from overshooting the
        // target.
        progress += std::clamp(frameClock.step * easing, 0.0f, 1.0f) * (target - progress);
        way.MoveAlong(*thing, progress);
    }
}

Routine LevelCutsceneTimedMoveableLogic::Run(const LevelCutsceneTimedMoveableData& data,
                                             ActionRun&) {
    Way way;
    if (!FindPoint(services_.controller, data.FocalStartPointId, way.from) ||
        !FindPoint(services_.controller, data.FocalDestinationPointId, way.to))
        co_return;
    while (!services_.controller.IsReady()) co_yield NextStep;
    const OngoingAttempt attempt(services_.controller);
    const auto* const timer = attempt.Get<LevelAttemptTimer>();
    const Ref<Moveable> thing = services_.moveables.TryGetMoveable(data.MoveableID);
    const float most = data.MaxPercentageTowardsDestination;
    if (!timer) co_return;
    // With the default limit of 0 the loop never starts, and the thing isn't even put at its start
    // point.
    for (float progress = 0;
         thing && attempt.IsRunning() && timer->TimeLeft() >= 0 && progress < most;
         co_yield NextStep) {
        // With 24 of 60 seconds left, 0.6 is used. If the limit is 0.5, the thing is put exactly
        // at 0.5, and the next check ends the record.
        progress = std::min(UsedFraction(timer->TimeLeft(), timer->fullDuration), most);
        way.MoveAlong(*thing, progress);
    }
}

// The thing stops where the last frame has put it, which may be just before the end.
Routine LevelCutsceneEndStateMoveableLogic::Run(const LevelCutsceneEndStateMoveableLogicData& data,
                                                ActionRun&) {
    Vector3 won, lost;
    if (!FindPoint(services_.controller, data.PointWonId, won) ||
        !FindPoint(services_.controller, data.PointLostId, lost))
        co_return;
    while (services_.controller.State() == BoardState::Running) co_yield NextStep;
    const Ref<Moveable> thing = services_.moveables.TryGetMoveable(data.MoveableID);
    if (!thing) co_return;
    // Any final state other than CompletedGoals sends the thing to the lost point.
    const bool isWon = services_.controller.State() == BoardState::CompletedGoals;
    const Way way{thing->Owner().WorldPosition(), isWon ? won : lost};
    // Without an animation time the thing jumps to its end at once. The loop below is then
    // skipped, which also avoids dividing by zero.
    if (data.AnimationTime <= 0) way.MoveAlong(*thing, 1);
    for (float time = 0; thing && data.AnimationTime > 0 && time <= data.AnimationTime;
         time += frameClock.step) {
        way.MoveAlong(*thing, time / data.AnimationTime);
        co_yield NextStep;
    }
}
