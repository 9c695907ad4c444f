#include "VisualSeeker.h"

#include "board/model/Piece.h"
#include "board/power/PowerPieceStates.h"
#include "board/view/board/VisualBoard.h"
#include "board/view/board/VisualBusyState.h"
#include "engine/draw/sprite.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

// ---------------------------------------------------------------- shadow
void VisualSeekerShadow::Members(MemberList& m) {
    m("direction", direction_);
    m("alphaOverHeight", alphaOverHeight_);
}

void VisualSeekerShadow::UpdateShadow(float height, const Turn& turn) {
    const Vector2 place = direction_ * height;
    Owner().position = {place.x, place.y, 0.01f};
    Owner().turn = turn;
    if (Sprite* const sprite = Owner().Find<Sprite>()) sprite->tint.a = alphaOverHeight_(height);
}

// ---------------------------------------------------------------- flight
void SeekerLoad::Members(MemberList& m) {
    m("piece", piece);
    m("picture", picture);
    m("turn", turn);
}

void VisualPropellerMovement::Members(MemberList& m) {
    m("pivot", pivot_);
    m("shadow", shadow_);
    m("load", load_);
    m("loads", loads_);
    m("scaleCurve", scaleCurve_);
    m("takeOff", takeOff_);
    m("flutter", flutter_);
    m("scaleTowardsBaseAtDistance", scaleTowardsBaseAtDistance_);
    m("maxRoll", maxRoll_);
    m("sensitivity", sensitivity_);
}

void VisualPropellerMovement::Initialize(const SeekerPropellerMovementState& state) {
    const auto load = std::ranges::find(loads_, state.payloadId, &SeekerLoad::piece);
    if (load == loads_.end() || !load_) return;
    load_->picture = load->picture;
    load_->Owner().turn = Turn::FromAngles({0, 0, load->turn});
    load_->Owner().SetActive(true);
}

// In front of the whole board.
void VisualPropellerMovement::UpdateFromState(const SeekerPropellerMovementState& state,
                                              Vector2 place) {
    time_ += frameClock.step;
    UpdateRotation(state.speed, place.x - Owner().position.x);
    Owner().position = {place.x, place.y, -50};
    if (!pivot_) return;
    const float scale = GetScale(state);
    const float width = flutter_.Empty() ? 1 : flutter_(std::fmod(time_, flutter_.Duration()));
    pivot_->scale = {scale * width, scale, 1};
    pivot_->turn = Turn::FromAngles({0, 0, -currentRoll_});
    if (shadow_) shadow_->UpdateShadow(scale - 1, pivot_->turn);
}

float VisualPropellerMovement::GetScale(const SeekerPropellerMovementState& state) const {
    float scale = scaleCurve_(state.speed);
    if (time_ < takeOff_.Duration()) return takeOff_(time_);
    if (state.distanceToTarget < scaleTowardsBaseAtDistance_)
        scale += (1 - scale) * std::min(1 / std::max(state.distanceToTarget, 0.01f), 1.0f);
    return scale;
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
}

Routine VisualSeeker::VisualizeBusyState(std::shared_ptr<SeekerPropellerMovementState> state) {
    flight_ = state;
    co_yield NextStep;  // the rules are just about to load it
    auto* const movement = Owner().Find<VisualPropellerMovement>();
    if (!movement) co_return;
    GetVisualBoard().SoundPlayer().Play(startSound_);
    const Vector3 from(state->position.x, state->position.y, beforeAllPieces);
    if (!GetPiece().GetState<SpawnedByMagicState>())
        SpawnEffectInstance(GetVisualBoard(), liftoffEffect_, from);
    movement->Initialize(*state);
    while (!state->reachedTarget) {
        movement->UpdateFromState(*state, Now(state->position));
        co_yield NextStep;
    }
    ShowImpact();
    for (Node* const part : Owner().Children()) part->SetActive(false);
}

void VisualSeeker::ShowImpact() {
    if (hasPlayedImpactEffect_ || GetPiece().GetState<RemovedByComboState>()) return;
    hasPlayedImpactEffect_ = true;
    GetVisualBoard().SoundPlayer().Play(impactSound_);
    const Vector2 at = flight_ ? flight_->position : Vector2(Owner().position);
    SpawnEffectInstance(GetVisualBoard(), impactEffect_, {at.x, at.y, beforeAllPieces});
}
