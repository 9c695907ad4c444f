/*
 * Plays the clips and effects of three kinds of pieces when signals of the game arrive. The
 * dropper answers a refused tap and later returns to its idle loop. The endless collector compares
 * its goal's state with the one it remembers, and the limited one delays its death until a hit
 * clip can end. Their waits run in manual fibers, which advance when OnUpdate steps them.
 */
#include "VisualCollectors.h"

#include "board/attacks/IAttackSystem.h"
#include "board/game/GameBoard.h"
#include "board/goals/IGoalsTracker.h"
#include "board/view/board/BoardEffect.h"
#include "engine/motion/skelda_extensions.h"
#include "foundation/fibers/fiber_helper.h"

// ---------------------------------------------------------------- droppers
void VisualDropper::Members(MemberList& m) {
    m("skelda", skelda_);
    m("tapAnimation", tapAnimation_);
    m("idleAnimation", idleAnimation_);
    m("restartIdleAfterTapDuration", restartIdleAfterTapDuration_);
}

void VisualDropper::VisualizeInvalidTap() {
    skelda_->Play(0, tapAnimation_, Loop::No);
    startIdleFiber_.Start(RestartIdleAfterTap());
}

Routine VisualDropper::RestartIdleAfterTap() {
    // Counts from the tap, not from the end of its clip. If the clip takes 1 second and this is
    // 0.6, the idle loop cuts it off at 0.6, as both play on track 0.
    co_yield FiberHelper::Wait(restartIdleAfterTapDuration_);
    skelda_->Play(0, idleAnimation_, Loop::Yes);
}

// ---------------------------------------------------------------- endless collectors
void VisualEndlessCollector::Members(MemberList& m) {
    m("hitEffect", hitEffect_);
    m("skelda", skelda_);
    m("idleActiveAnimationName", idleActiveAnimationName_);
    m("closeAnimationName", closeAnimationName_);
    m("hitAnimationName", hitAnimationName_);
}

void VisualEndlessCollector::OnInitialized() {
    auto* const goals = GetVisualBoard().GetGameBoard().GetSystem<IGoalsTracker>();
    goalsTracker_ = goals;
    const auto update = [this](Piece& piece) { UpdateVisuals(piece); };
    connections_.push_back(goals->PieceAdded.Connect(update));
    connections_.push_back(goals->PieceCollected.Connect(update));
    connections_.push_back(GetPiece().WasHit.Connect(
        [this](const HitInfo& hit) { PieceOnWasHit(hit.attackInfo.matchColours); }));
    UpdateVisuals(GetPiece());
}

void VisualEndlessCollector::UpdateVisuals(const Piece& changedPiece) {
    // Definitions are compared by address, so a change to another piece of the same definition
    // also updates this one.
    if (&changedPiece.Definition() != &GetPiece().Definition()) return;
    // Stores the new state and yields the old one, so a clip starts when the state flips, not at
    // each signal. Since active_ begins as false, a collector without an active goal plays nothing
    // at first.
    const bool wasActive = std::exchange(active_, goalsTracker_->HasActiveGoal(GetPiece()));
    if (active_ && !wasActive) skelda_->Play(0, idleActiveAnimationName_, Loop::Yes);
    if (!active_ && wasActive) skelda_->Play(0, closeAnimationName_, Loop::No);
}

void VisualEndlessCollector::PieceOnWasHit(MatchColors colours) {
    // Without an effect, the hit clip is skipped too.
    if (!active_ || !hitEffect_) return;
    skelda_->Play(0, hitAnimationName_, Loop::No);
    SpawnEffectInstance(GetVisualBoard(), hitEffect_, Owner().position - Vector3(0, 0, 1),
                        {colours});
}

// ---------------------------------------------------------------- limited collectors
void VisualLimitedCollector::Members(MemberList& m) {
    m("skeletonAnimation", skeletonAnimation_);
    m("hitAnimation", hitAnimation_);
    m("deathAnimation", deathAnimation_);
    m("deathEffect", deathEffect_);
}

void VisualLimitedCollector::OnInitialized() {
    wasHit_ = GetPiece().WasHit.Connect(
        [this](const HitInfo&) { skeletonAnimation_->Play(0, hitAnimation_, Loop::No); });
    dies_ = GetPiece().DeathSequenceStarted.Connect([this] { fiber_.Start(DeathAnimation()); });
}

Routine VisualLimitedCollector::DeathAnimation() {
    const FigureAnimation* const hit = skeletonAnimation_->FindAnimation(hitAnimation_);
    // Counts from the start of the death sequence. If the figure lacks the hit clip, the wait is
    // 0.
    co_yield FiberHelper::Wait(hit ? hit->length : 0);
    const auto dying = skeletonAnimation_->Play(0, deathAnimation_, Loop::No);
    while (!dying->IsOver()) co_yield NextStep;
    SpawnEffectInstance(GetVisualBoard(), deathEffect_, Owner().position);
}
