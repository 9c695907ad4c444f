/*
 * Plays character animations that follow the level. One kind of record holds the scene until few
 * enough moves are left; the other waits for the level to end and plays only if it ended in the
 * record's state. Waits for animations run as fibers in waitFibers_, which the records share, so
 * one record can end the waits of others.
 */
#include "LevelCutsceneAnimations.h"

#include "OngoingAttempt.h"
#include "board/goals/LevelAttemptData.h"
#include "foundation/fibers/fiber_helper.h"

void LevelCutsceneAnimationData::Members(MemberList& m) {
    CharacterAnimationDataOf::Members(m);
    m("wait0", WaitForPrimaryCompletion);
    m("wait1", WaitForFaceAnimationCompletion);
}

void LevelCutsceneMovesBasedAnimationData::Members(MemberList& m) {
    LevelCutsceneAnimationData::Members(m);
    m("ruml", RunUntilMovesLeft);
}

void LevelCutsceneEndStateAnimationData::Members(MemberList& m) {
    LevelCutsceneAnimationData::Members(m);
    m("triggerState", TriggerState);
}

Routine LevelCutsceneMovesBasedAnimationLogic::Run(const LevelCutsceneMovesBasedAnimationData& data,
                                                   ActionRun& run) {
    while (!controller_.IsReady()) co_yield NextStep;
    const OngoingAttempt attempt(controller_);
    const auto* const moves = attempt.Get<LevelAttemptMovesReader>();
    if (!moves) co_return;
    std::vector<Routine> waits =
        PlayAnimations(animations_, data, !run.isSkipping && data.WaitForPrimaryCompletion,
                       !run.isSkipping && data.WaitForFaceAnimationCompletion);
    // IsRunning is tested first, because moves may only be used while the attempt runs. With
    // RunUntilMovesLeft at 5, the scene is held at 6 moves and goes on at 5.
    const auto goesOn = [&] {
        return attempt.IsRunning() && moves->CurrentMoves() > data.RunUntilMovesLeft;
    };
    if (!waits.empty() && goesOn()) co_yield WaitFor(&data, std::move(waits));
    while (goesOn()) co_yield NextStep;
    // This record's own wait is over by now, so this ends those of other records. If this one
    // stops at 10 moves and another has a limit of 5, that one leaves its wait but still holds
    // until 5.
    EndWaiting();
}

// Waits for the animations whatever happens to the level. Only EndWaiting cuts this short.
Routine LevelCutsceneMovesBasedAnimationLogic::WaitFor(const ActionData* record,
                                                       std::vector<Routine> animations) {
    const auto fiber = std::make_shared<Fiber>(FiberHelper::RunParallel(std::move(animations)),
                                               FiberBucket::Manual);
    waitFibers_[record] = fiber;
    co_yield OnExit([this, record, fiber] {
        const auto found = waitFibers_.find(record);
        // The same record may have been started again, so an older run must not erase the newer
        // fiber.
        if (found != waitFibers_.end() && found->second == fiber) waitFibers_.erase(found);
    });
    while (fiber->Step()) co_yield NextStep;
}

void LevelCutsceneMovesBasedAnimationLogic::EndWaiting() {
    // Goes through a copy, because a fiber that ends can lead to its entry being erased from
    // waitFibers_.
    for (const auto& [record, fiber] : std::map(waitFibers_)) {
        fiber->Step();
        fiber->Terminate();
    }
}

Routine LevelCutsceneEndStateAnimationLogic::Run(const LevelCutsceneEndStateAnimationData& data,
                                                 ActionRun&) {
    while (controller_.State() == BoardState::Running) co_yield NextStep;
    if (controller_.State() == data.TriggerState) PlayAnimations(animations_, data, false, false);
}
