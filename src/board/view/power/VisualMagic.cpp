#include "VisualMagic.h"

#include "VisualMagicRaySystem.h"
#include "board/gravity/Gravity.h"
#include "board/magic/MagicColorPickerSystem.h"
#include "board/magic/MagicSystem.h"
#include "board/model/ColorableState.h"
#include "board/model/IGameBoard.h"
#include "board/view/board/IVisualOutline.h"
#include "board/view/board/VisualBoard.h"
#include "board/view/board/VisualBusyState.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

void VisualMagic::Members(MemberList& m) {
    m("look", look_);
    m("glow", glow_);
    m("chargeEffect", chargeEffect_);
    m("blastEffect", blastEffect_);
    m("swapPieceEffect", swapPieceEffect_);
    m("rayHitEffect", rayHitEffect_);
    m("comboSound", comboSound_);
    m("activateSize", activateSize_);
    m("cycleSpin", cycleSpin_);
    m("blastEffectTime", blastEffectTime_);
    m("baseRayDelay", baseRayDelay_);
    m("rayAnimationDuration", rayAnimationDuration_);
}

static bool IsDoubleMagic(const Piece& piece) {
    const auto* const magics = piece.GameBoard().GetSystem<MagicSystem>();
    return magics && magics->doubleMagicEnabled;
}

void VisualMagic::OnUpdate() {
    VisualBusyState::OnUpdate();
    if (!GetPiece().IsBusy()) ShowIdleColor();
}

void VisualMagic::ShowIdleColor() {
    const auto* const picker = GetPiece().GameBoard().GetSystem<MagicColorPickerSystem>();
    if (!glow_ || !picker) return;
    const MatchColors colour =
        IsDoubleMagic(GetPiece()) ? MatchColors::None : picker->MostFrequentAvailableColor();
    glow_->tint = GlowOf(colour, Colour());
}

// ---------------------------------------------------------------- at work
Routine VisualMagic::VisualizeBusyState(std::shared_ptr<ActivatedMagicState> state) {
    co_yield NextStep;  // the rules are just about to fill it
    targetsAlreadyIterated_.clear();
    const Vector3 at(float(state->origin.x), float(state->origin.y), beforeAllPieces);
    SpawnEffectInstance(GetVisualBoard(), chargeEffect_, at);
    GetVisualBoard().SoundPlayer().Play(comboSound_);
    if (glow_) glow_->tint = GlowOf(ColorableState::TryGetColour(&GetPiece()), Colour());
    bool hasBlasted = false;
    for (float time = 0; state->attackTime > 0; time += frameClock.step) {
        Owner().position = at;
        Pose(time);
        AimAtNewTargets(*state);
        if (state->attackTime <= blastEffectTime_ && !std::exchange(hasBlasted, true))
            SpawnEffectInstance(GetVisualBoard(), blastEffect_, at - Vector3(0, 0, 1));
        co_yield NextStep;
    }
    if (look_) look_->SetActive(false);
}

void VisualMagic::Pose(float time) {
    if (!look_) return;
    const float size = activateSize_.Empty() ? 1 : activateSize_(time);
    look_->scale = {size, size, 1};
    look_->turn = Turn::FromAngles({0, 0, cycleSpin_ * time});
}

// Those that appear together get their rays one after another.
void VisualMagic::AimAtNewTargets(const ActivatedMagicState& state) {
    const float rayTime = std::max(state.attackTime - rayAnimationDuration_, 0.0f);
    const auto delayPerRay = [&](const std::vector<Piece*>& targets) {
        return rayTime / float(std::max<std::size_t>(targets.size(), 1));
    };
    IterateTargetList(state.targets, state, delayPerRay(state.targets));
    IterateTargetList(state.attachmentTargets, state, delayPerRay(state.attachmentTargets));
    std::vector<Piece*> falling;
    for (const auto& target : state.gravityTargets.GetAllTargets()) falling.push_back(target.piece);
    IterateTargetList(falling, state, 0);
}

void VisualMagic::IterateTargetList(const std::vector<Piece*>& targets,
                                    const ActivatedMagicState& state, float delayPerRay) {
    float delay = 0;
    for (Piece* const target : targets) {
        if (std::ranges::count(targetsAlreadyIterated_, target->Number())) continue;
        targetsAlreadyIterated_.push_back(target->Number());
        TriggerTargetVisuals(*target, state, delay);
        delay += delayPerRay;
    }
}

// A ray arrives when its target is replaced. All others shake until they are hit together.
void VisualMagic::TriggerTargetVisuals(Piece& target, const ActivatedMagicState& state,
                                       float delay) {
    VisualBoard& board = GetVisualBoard();
    VisualPiece* const look = board.GetVisualPiece(target);
    auto* const rays = board.Owner().FindBelow<VisualMagicRaySystem>();
    if (!look || !rays) return;
    const auto swap =
        std::ranges::find(state.willSwapTargetsWithDelay, &target, &DelayedSwap::piece);
    const bool isSwapped = swap != state.willSwapTargetsWithDelay.end();
    if (isSwapped) delay = std::max(swap->secondsLeft - baseRayDelay_, 0.0f);
    const MatchColors colour =
        IsDoubleMagic(GetPiece()) ? ColorableState::TryGetColour(&target) : MatchColors::None;
    rays->StartRay(GetVisualPiece(), *look, delay, GlowOf(colour, rays->DefaultColor()));

    const float hit = delay + baseRayDelay_;
    const Vector2 at(look->Owner().position);
    rays->RunDelayed(hit, [&board, at, kept = Ref<Node>(look->Owner()),
                           effect = isSwapped ? swapPieceEffect_ : rayHitEffect_] {
        const Vector2 place = kept ? Vector2(kept->position) : at;
        SpawnEffectInstance(board, effect, {place.x, place.y, beforeAllPieces});
    });
    if (isSwapped) return;
    constexpr float outlineExtraTime = 0.2f;  // seconds for which it outlasts the attack
    if (auto* const outline = look->Owner().Find<IVisualOutline>())
        outline->BeginToShowFullEffect(hit, state.attackTime - hit + outlineExtraTime);
    auto* const shake = look->Owner().Find<MagicShake>();
    (shake ? *shake : look->Owner().Add<MagicShake>()).BeginShake(hit, state.attackTime - hit);
}

// ---------------------------------------------------------------- shake
Routine MagicShake::DoShake(float delay, float duration) {
    co_yield FiberHelper::Wait(delay);
    const Piece& piece = Owner().Find<VisualPiece>()->GetPiece();
    for (; duration > 0 && piece.Busyness().Get<GravityBusyState>(); duration -= frameClock.step)
        co_yield NextStep;
    constexpr float shortest = 0.25f, amplitude = 0.12f, tremor = 50;
    const Ref<Node> look = Owner().FindNode("Look");
    if (duration <= shortest || !look) co_return;
    for (float time = 0; time < duration; time += frameClock.step) {
        look->position.x = amplitude * (1 - time / duration) * std::sin(time * tremor);
        co_yield NextStep;
    }
    look->position.x = 0;
}
