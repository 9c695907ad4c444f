#include "VisualSeeker.h"

#include "board/model/Piece.h"
#include "board/power/PowerPieceStates.h"
#include "board/view/board/VisualBoard.h"
#include "board/view/board/VisualBusyState.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/motion/skelda_extensions.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

// ---------------------------------------------------------------- shadow
void VisualSeekerShadow::Members(MemberList& m) {
    m("direction", direction_);
    m("alphaOverHeight", alphaOverHeight_);
}

void VisualSeekerShadow::UpdateShadow(float height, const Quaternion& turn) {
    const Vector2 place = direction_ * height;
    Owner().position = {place.x, place.y, 0.01f};
    Owner().rotation = turn;
    if (Sprite* const sprite = Owner().Find<Sprite>()) sprite->tint.a = alphaOverHeight_(height);
}

// ---------------------------------------------------------------- flight
void FlyWithLoadAnimations::Members(MemberList& m) {
    m("payloadPieceId", payloadPieceId);
    m("load", load);
    m("flyTransitionAnimation", flyTransitionAnimation);
    m("flyTransitionAnimationAlternative", flyTransitionAnimationAlternative);
    m("flyAnimation", flyAnimation);
}

void VisualPropellerMovement::Members(MemberList& m) {
    m("pivotForScaleAndRotation", pivotForScaleAndRotation_);
    m("shadow", shadow_);
    m("skelda", skelda_);
    m("mainFlyAnimations", mainFlyAnimations_);
    m("flyWithLoadAnimations", flyWithLoadAnimations_);
    m("scaleCurve", scaleCurve_);
    m("scaleTowardsBaseAtDistance", scaleTowardsBaseAtDistance_);
    m("maxRoll", maxRoll_);
    m("sensitivity", sensitivity_);
}

void VisualPropellerMovement::OnCreated() {
    if (pivotForScaleAndRotation_) baseScale_ = pivotForScaleAndRotation_->scale;
}

const FlyWithLoadAnimations& VisualPropellerMovement::GetAnimations(
    std::string_view pieceId) const {
    const auto found =
        std::ranges::find(flyWithLoadAnimations_, pieceId, &FlyWithLoadAnimations::payloadPieceId);
    return found == flyWithLoadAnimations_.end() ? mainFlyAnimations_ : *found;
}

void VisualPropellerMovement::Initialize(const SeekerPropellerMovementState& state) {
    if (!skelda_) return;
    const FlyWithLoadAnimations& flight = GetAnimations(state.payloadId);
    if (!flight.load.empty()) skelda_->Play(1, flight.load, Loop::Yes);
    SkeldaExtensions::PlayAnimation(*skelda_, 0,
                                    state.seekerWasMoved ? flight.flyTransitionAnimation
                                                         : flight.flyTransitionAnimationAlternative,
                                    Loop::No, ForceUpdate::Yes);
    skelda_->Queue(0, flight.flyAnimation, Loop::Yes);
}

// The seeker is drawn in front of the whole board.
void VisualPropellerMovement::UpdateFromState(const SeekerPropellerMovementState& state,
                                              Vector2 place) {
    UpdateRotation(state.speed, place.x - Owner().position.x);
    Owner().position = {place.x, place.y, -50};
    if (!pivotForScaleAndRotation_) return;
    const float scale = GetScale(state);
    pivotForScaleAndRotation_->scale = baseScale_ * Vector3(scale, scale, 1);
    pivotForScaleAndRotation_->rotation = Quaternion::FromAngles({0, 0, -currentRoll_});
    if (shadow_) shadow_->UpdateShadow(scale - 1, pivotForScaleAndRotation_->rotation);
}

float VisualPropellerMovement::GetScale(const SeekerPropellerMovementState& state) const {
    const float scale = scaleCurve_(state.speed), distance = state.distanceToTarget;
    if (distance >= scaleTowardsBaseAtDistance_) return scale;
    return scale + (1 - scale) / std::max(distance, 1.0f);
}

void VisualPropellerMovement::UpdateRotation(float speed, float across) {
    if (frameClock.step <= 0) return;
    const float wanted = std::clamp(across / frameClock.step * sensitivity_, -maxRoll_, maxRoll_);
    currentRoll_ += std::min(frameClock.step * speed, 1.0f) * (wanted - currentRoll_);
}

// ---------------------------------------------------------------- piece
void VisualSeeker::Members(MemberList& m) {
    m("liftoffEffect", liftoffEffect_);
    m("impactEffect", impactEffect_);
    m("startSound", startSound_);
    m("impactSound", impactSound_);
    m("liftOffFeedback", liftOffFeedback_);
    m("impactFeedback", impactFeedback_);
}

Routine VisualSeeker::VisualizeBusyState(std::shared_ptr<SeekerPropellerMovementState> state) {
    flight_ = state;
    co_yield NextStep;  // the rules add its load only after this call
    auto* const movement = Owner().Find<VisualPropellerMovement>();
    if (!movement) co_return;
    GetVisualBoard().SoundPlayer().Play(startSound_);
    GetVisualBoard().HapticFeedback().StartHapticFeedback(liftOffFeedback_);
    if (!GetPiece().GetState<SpawnedByMagicState>())
        SpawnEffectOverCell(GetVisualBoard(), liftoffEffect_, state->position);
    movement->Initialize(*state);
    while (!state->reachedTarget) {
        movement->UpdateFromState(
            *state, Interpolate(state->position) + GetVisualBoard().NormalPieceOffset());
        co_yield NextStep;
    }
    GetVisualBoard().HapticFeedback().StartHapticFeedback(impactFeedback_);
    ShowImpact();
    for (Node* const part : Owner().Children()) part->SetActive(false);
}

void VisualSeeker::ShowImpact() {
    if (hasPlayedImpactEffect_ || GetPiece().GetState<RemovedByComboState>()) return;
    hasPlayedImpactEffect_ = true;
    GetVisualBoard().SoundPlayer().Play(impactSound_);
    Vector2 at(Owner().position);
    if (flight_) at = flight_->position + GetVisualBoard().NormalPieceOffset();
    SpawnEffectInstance(GetVisualBoard(), impactEffect_, {at.x, at.y, depthInFrontOfPieces});
}
