/*
 * Shows a blocker's remaining hit points by switching nodes on and off. Each hit reads HealthState
 * again and compares the new number with the remembered one, to find the pictures that disappear
 * and spawn their effects. Then a burst appears at the piece and its pivot shakes. This counts on
 * HealthState being up to date when WasHit fires.
 */
#include "VisualRock.h"

#include "board/attacks/Health.h"
#include "board/model/Piece.h"
#include "board/view/board/BoardEffect.h"
#include "board/view/board/VisualBoard.h"
#include "engine/motion/transform_animation.h"

#include <algorithm>
#include <utility>

void VisualRock::Members(MemberList& m) {
    m("hitStates", hitStates_);
    m("hitStateRemovalEffects", hitStateRemovalEffects_);
    m("mode", mode_);
    m("hitEffect", hitEffect_);
    m("destroyEffect", destroyEffect_);
    m("shakePivot", shakePivot_);
    m("shakeAmount", shakeAmount_);
}

void VisualRock::OnInitialized() {
    wasHit_ = GetPiece().WasHit.Connect([this](const HitInfo&) { Hit(); });
    ShowState(Removal::Silent);
}

// ---------------------------------------------------------------- state
int VisualRock::HitPoints() const {
    const auto* const health = GetPiece().GetState<HealthState>();
    // A piece without HealthState counts as having none left, so no picture is shown.
    return health ? health->HitPoints() : 0;
}

// If a level gives the piece more hit points than it has pictures, the last picture is used.
bool VisualRock::IsShown(int state, int hitPoints) const {
    // With three pictures, 2 hit points show states 0 and 1 in Layered mode but only state 1 in
    // Single mode. At 5 hit points, Single mode stays on state 2. At 0, both modes show nothing.
    if (mode_ == RockMode::Layered) return state < hitPoints;
    return state + 1 == std::min(hitPoints, int(hitStates_.size()));
}

void VisualRock::ShowState(Removal removal) {
    const int before = std::exchange(currentHitPoints_, HitPoints());
    for (int i = 0; i < int(hitStates_.size()); ++i) {
        const bool isShown = IsShown(i, currentHitPoints_);
        if (const Ref<Node>& state = hitStates_[std::size_t(i)]) state->SetActive(isShown);
        // When 3 hit points drop to 1 with three pictures, Layered mode removes states 1 and 2,
        // each with its own effect, while Single mode removes only state 2.
        if (removal == Removal::Shown && IsShown(i, before) && !isShown) ShowRemoval(i);
    }
}

// The last hit may already have removed the piece from the board, but its nodes are still in place.
void VisualRock::ShowRemoval(int state) {
    // The list of effects may be shorter than the list of states.
    if (std::size_t(state) >= hitStateRemovalEffects_.size()) return;
    // The effect is placed in the board's space, so the node's world position is converted first.
    const Vector3 at = GetVisualBoard().Owner().WorldMatrix().Inverse()(
        hitStates_[std::size_t(state)]->WorldPosition());
    SpawnEffectInstance(GetVisualBoard(), hitStateRemovalEffects_[std::size_t(state)],
                        at - Vector3(0, 0, 1));
}

// ---------------------------------------------------------------- hits
void VisualRock::Hit() {
    // With such a handler on the node, the pictures and the remembered hit points also stay as
    // they are.
    if (Owner().Find<IVisualPieceDestructionHandler>()) return;
    // Must come first, because it updates currentHitPoints_, which chooses between the two effects
    // below.
    ShowState(Removal::Shown);
    const Vector3 at = Owner().position;
    SpawnEffectInstance(GetVisualBoard(), currentHitPoints_ > 0 ? hitEffect_ : destroyEffect_,
                        {at.x, at.y, std::min(at.z - 10, -1.0f)});
    constexpr float duration = 0.5f, tremor = 50;
    if (shakePivot_)
        animFiber_.Start(FiberAnimation::ShakeDecreasingLocalPosition(shakePivot_, duration,
                                                                      shakeAmount_, tremor, 0));
}
