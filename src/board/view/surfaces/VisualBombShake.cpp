/*
 * Shakes the board by moving a pivot node when a bomb takes a lethal hit, unless a combo has
 * removed it. One fiber runs both the shake and the pause after it, so a new shake can't start
 * until both are over.
 */
#include "VisualBombShake.h"

#include "board/attacks/IAttackSystem.h"
#include "board/game/GameBoard.h"
#include "board/power/Bomb.h"
#include "board/power/PowerPieceStates.h"
#include "engine/node/node.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"

#include <cmath>

void VisualBombShake::Members(MemberList& m) {
    m("pivot", pivot_);
    m("curve", curve_);
    m("amount", amount_);
    m("tremor", tremor_);
    m("duration", duration_);
    m("minDelayBetweenShakes", minDelayBetweenShakes_);
}

void VisualBombShake::Initialize(GameBoard& gameBoard, VisualBoard&) {
    pieceLethalHit_ = gameBoard.Attacking().PieceLethalHit.Connect(
        [this](const HitInfo& hit) { CheckIfBombIsTriggered(*hit.piece); });
}

void VisualBombShake::CheckIfBombIsTriggered(const Piece& piece) {
    if (piece.Has<Bomb>() && !piece.GetState<RemovedByComboState>()) ShakeBoard(1);
}

void VisualBombShake::ShakeBoard(float strength) {
    if (fiber_.IsTerminated()) fiber_.Start(Shake(strength));
}

Routine VisualBombShake::Shake(float strength) {
    co_yield FiberAnimation::Animate(duration_, curve_, [this, strength](float left) {
        // The value of the curve sets both the size and the phase, so at 0 the offset is zero. The
        // factor 0.6 makes the vertical swing slower than the horizontal one.
        const float way = amount_ * strength * left, phase = tremor_ * left;
        MoveBy({way * sinf(phase), way * cosf(0.6f * phase), 0});
    });
    // Takes back what is left of the offset, whatever value the curve ends on.
    MoveBy({});
    co_yield FiberHelper::Wait(minDelayBetweenShakes_);
}

void VisualBombShake::MoveBy(Vector3 offset) {
    // Replaces the previous offset and keeps other movements of the pivot: at 5, with an old
    // offset of 2 and a new one of 1, it goes to 4.
    pivot_->position = pivot_->position + offset - offset_;
    offset_ = offset;
}
