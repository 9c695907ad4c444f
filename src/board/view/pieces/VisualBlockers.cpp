#include "VisualBlockers.h"

#include "board/attacks/Health.h"
#include "board/blockers/ConsecutiveBlocker.h"
#include "board/model/ColorableState.h"
#include "board/model/Piece.h"
#include "board/view/board/BoardEffect.h"

#include <algorithm>

// ---------------------------------------------------------------- coloured
void VisualColouredBlocker::ColorPivot::Members(MemberList& m) {
    m("pivot", pivot);
    m("color", color);
}

void VisualColouredBlocker::Members(MemberList& m) {
    m("particleEffect", particleEffect_);
    m("colorPivots", colorPivots_);
}

void VisualColouredBlocker::OnInitialized() {
    auto* const state = GetPiece().GetState<HitByColourState>();
    if (!state) return;
    colorState_ = state;
    connections_.push_back(state->ColorChanged.Connect([this] { ReflectState(); }));
    connections_.push_back(GetPiece().Removed.Connect([this] {
        SpawnEffectInstance(GetVisualBoard(), particleEffect_, Owner().position - Vector3(0, 0, 1),
                            {static_cast<const RuntimeState*>(colorState_)});
    }));
    ReflectState();
}

void VisualColouredBlocker::ReflectState() {
    for (const ColorPivot& one : colorPivots_)
        if (one.pivot) one.pivot->SetActive(one.color == colorState_->Colors());
}

// ---------------------------------------------------------------- consecutive
void VisualConsecutiveBlocker::Members(MemberList& m) {
    m("skeletonAnimation", skeletonAnimation_);
    m("blockOnParticles", blockOnParticles_);
    m("destroyEffect", destroyEffect_);
}

void VisualConsecutiveBlocker::OnInitialized() {
    Piece& piece = GetPiece();
    auto* const state = piece.GetState<ConsecutiveBlockerState>();
    const auto update = [this] {
        if (const auto* const health = GetPiece().GetState<HealthState>())
            UpdateViewState(health->HitPoints());
    };
    if (state) stateChanged_ = state->StateChanged.Connect(update);
    dies_ = piece.DeathSequenceStarted.Connect(
        [this] { SpawnEffectInstance(GetVisualBoard(), destroyEffect_, Owner().position); });
    update();
}

// Other numbers of hit points change nothing.
void VisualConsecutiveBlocker::UpdateViewState(int hitPoints) {
    constexpr int on = 1, off = 2;
    if (hitPoints != on && hitPoints != off) return;
    if (blockOnParticles_) blockOnParticles_->SetActive(hitPoints == on);
    if (hitPoints == on)
        Animate("turning_on", "idle_on");
    else
        Animate("turning_off", "idle_off");
}

void VisualConsecutiveBlocker::Animate(std::string_view transitionAnimation,
                                       std::string_view idleAnimation) {
    if (!skeletonAnimation_) return;
    skeletonAnimation_->Play(0, transitionAnimation, Loop::No);
    skeletonAnimation_->Queue(0, idleAnimation, Loop::No);
}

// ---------------------------------------------------------------- mirrors
void VisualMirror::Members(MemberList& m) {
    m("hitStates", hitStates_);
    m("glowParticles", glowParticles_);
    m("destroyParticles", destroyParticles_);
    m("hitParticles", hitParticles_);
}

void VisualMirror::OnInitialized() {
    if (auto* const state = GetPiece().GetState<MirrorState>())
        stateChanged_ = state->StateChanged.Connect(
            [this](MirrorState::State changed) { OnStateChanged(changed); });
    ReflectState();
}

int VisualMirror::HitPoints() const {
    const auto* const health = GetPiece().GetState<HealthState>();
    return health ? health->HitPoints() : 0;
}

void VisualMirror::ReflectState() {
    for (int i = 0; i < int(hitStates_.size()); ++i)
        if (const Ref<Node>& state = hitStates_[std::size_t(i)])
            state->SetActive(HitPoints() == i + 1);
}

// A mirror that breaks is only reported as damaged, so check its hit points too.
void VisualMirror::OnStateChanged(MirrorState::State state) {
    if (state == MirrorState::Mirrored) return SpawnEffect(glowParticles_);
    if (state == MirrorState::Destroyed || HitPoints() <= 0) return SpawnEffect(destroyParticles_);
    SpawnEffect(hitParticles_);
    ReflectState();
}

// The effect has the colour of the last attack.
void VisualMirror::SpawnEffect(const TemplatePath& boardEffect) {
    SpawnEffectInstance(GetVisualBoard(), boardEffect, Owner().position - Vector3(0, 0, 1),
                        {GetPiece().GetState<MirrorState>()->lastAttackInfo.matchColours});
}

// ---------------------------------------------------------------- one hit point, and gravity
void VisualOneHPBlockerWithGravity::Members(MemberList& m) {
    m("skelda", skelda_);
    m("tapAnimation", tapAnimation_);
    m("destroyEffect", destroyEffect_);
}

void VisualOneHPBlockerWithGravity::OnInitialized() {
    wasHit_ = GetPiece().WasHit.Connect([this](const HitInfo&) {
        if (Owner().Find<IVisualPieceDestructionHandler>()) return;
        const Vector3 at = Owner().position;
        SpawnEffectInstance(GetVisualBoard(), destroyEffect_,
                            {at.x, at.y, std::min(at.z - 10, -1.0f)});
    });
}

void VisualOneHPBlockerWithGravity::VisualizeInvalidTap() {
    if (skelda_) skelda_->Play(0, tapAnimation_, Loop::No);
}
