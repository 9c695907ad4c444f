/*
 * Swings pieces that are hit, shrinks pieces that die slowly, and can label a piece with its
 * cluster number. The swing is a damped spring that runs in a fiber stepped by UpdateVisuals. The
 * unbreakable piece borrows this swing but starts it from attacks on its cell.
 */
#include "VisualReactions.h"

#include "board/attacks/IAttackSystem.h"
#include "board/matching/Matchable.h"
#include "board/model/Cells.h"
#include "board/systems/IGameBoard.h"
#include "board/view/board/BoardEffect.h"
#include "board/view/board/VisualBusyState.h"
#include "engine/canvas/text.h"
#include "foundation/records/members.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

void VisualWiggleWhenHit::Members(MemberList& m) {
    m("rotationPivot", rotationPivot_);
    m("tightness", tightness_);
    m("damp", damp_);
    m("hitAngle", hitAngle_);
}

void VisualWiggleWhenHit::OnInitialized() {
    wasHit_ = GetPiece().WasHit.Connect([this](const HitInfo&) { StartToWiggle(); });
}

Routine VisualWiggleWhenHit::Wiggle() {
    // Starts at the full angle, to a random side and without any speed.
    float angle = random_.Range(0, 2) ? hitAngle_ : -hitAngle_, velocity = 0;
    // Checks the velocity too, because the angle also passes through zero in the middle of a fast
    // swing.
    while (fabsf(angle) > 1 || fabsf(velocity) > 1) {
        // The new velocity already moves the angle in the same step, which keeps the spring
        // steadier. With the default values and a step of 0.02, an angle of 10 gives a velocity of
        // -0.2 and then an angle of 9.996.
        velocity += (-angle * tightness_ - velocity * damp_) * frameClock.step;
        angle += velocity * frameClock.step;
        rotationPivot_->rotation = Quaternion::FromAngles({0, 0, angle});
        co_yield NextStep;
    }
    rotationPivot_->rotation = {};
}

void VisualUnbreakable::Members(MemberList& m) {
    VisualWiggleWhenHit::Members(m);
    m("effect", effect_);
}

// Leaves out the base class's OnInitialized, so WasHit doesn't start a swing here.
void VisualUnbreakable::OnInitialized() {
    cellAttacked_ = GetPiece().GameBoard().Attacking().CellAttacked.Connect(
        [this](const CellAttackInfo& attack) {
            // Looked up at each attack, as the piece may have moved. A piece without a cell
            // ignores the attack.
            const Cell* const cell = GetPiece().Cell();
            if (cell && cell->coord == attack.at && attack.hitType == HitType::Power) ShowHit();
        });
}

// Does nothing while the piece still swings, because one blast may hit it several times.
void VisualUnbreakable::ShowHit() {
    if (IsWiggling()) return;
    StartToWiggle();
    SpawnEffectInstance(GetVisualBoard(), effect_, Owner().position - Vector3(0, 0, 1));
}

Routine VisualDelayedDeathScaleDown::VisualizeBusyState(
    std::shared_ptr<DelayedDeath::BusyState> state) {
    while (state->progress < 1) {
        // A progress of 0.25 gives a size of 0.75. The clamp keeps the size from turning negative.
        const float size = 1 - std::clamp(Interpolate(state->progress), 0.0f, 1.0f);
        GetVisualPiece().Owner().scale = {size, size, size};
        co_yield NextStep;
    }
    // The progress can reach 1 between two steps, so the last size drawn may still be above zero.
    GetVisualPiece().Owner().SetActive(false);
}

// ---------------------------------------------------------------- clusters
void VisualMatchable::Members(MemberList& m) { m("label", label_); }

void VisualMatchable::UpdateVisuals() {
    if (const auto* const state = GetPiece().GetState<MatchableState>())
        label_->Set(std::to_string(state->clusterId));
}
