#include "VisualMagic.h"

#include "VisualMagicRaySystem.h"
#include "board/combos/IComboLogic.h"
#include "board/gravity/Gravity.h"
#include "board/magic/MagicColorPickerSystem.h"
#include "board/magic/MagicSystem.h"
#include "board/model/ColorableState.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IGameBoard.h"
#include "board/view/board/IVisualOutline.h"
#include "board/view/board/VisualBusyState.h"
#include "board/view/pieces/VisualSkeldaReactions.h"
#include "engine/motion/transform_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/type_name.h"
#include "foundation/time/clock.h"

#include <algorithm>

void VisualMagic::Members(MemberList& m) {
    m("comboSound", comboSound_);
    m("burstSound", burstSound_);
    m("skelda", skelda_);
    m("reactions", reactions_);
    m("comboHorizontalAnimationName", comboHorizontalAnimationName_);
    m("comboVerticalAnimationName", comboVerticalAnimationName_);
    m("activateAnimationName", activateAnimationName_);
    m("cycleAnimationName", cycleAnimationName_);
    m("chargeEffect", chargeEffect_);
    m("blastEffect", blastEffect_);
    m("swapPieceEffect", swapPieceEffect_);
    m("rayHitEffect", rayHitEffect_);
    m("initialFeedback", initialFeedback_);
    m("blastFeedback", blastFeedback_);
    m("blastEffectTime", blastEffectTime_);
    m("baseRayDelay", baseRayDelay_);
    m("rayAnimationDuration", rayAnimationDuration_);
    m("doubleMagicSkin", doubleMagicSkin_);
}

void VisualMagic::OnInitialized() {
    VisualBusyState::OnInitialized();
    if (!skelda_) skelda_ = Owner().Add<Figure>();  // so it's never null
    magicColorPickerSystem_ = GetPiece().GameBoard().GetSystem<MagicColorPickerSystem>();
    magicSystem_ = GetPiece().GameBoard().GetSystem<MagicSystem>();
}

void VisualMagic::OnUpdate() {
    VisualBusyState::OnUpdate();
    if (HasPiece() && !GetPiece().IsBusy() && GetPiece().Cell()) ShowIdleColor();
}

// ---------------------------------------------------------------- colour
void VisualMagic::ShowIdleColor() {
    raysShowTargetColor_ = magicSystem_ && magicSystem_->doubleMagicEnabled;
    if (raysShowTargetColor_)
        skelda_->SetSkin(doubleMagicSkin_);
    else if (magicColorPickerSystem_)
        ShowColor(magicColorPickerSystem_->MostFrequentAvailableColor());
}

// The figure must have a skin for each colour, with the name that the colour has in MatchColors.
void VisualMagic::ShowColor(MatchColors color) {
    if (color != MatchColors::None) skelda_->SetSkin(NameOfChoice(color));
}

// ---------------------------------------------------------------- animations
void VisualMagic::PlayActiveCycleAnimation() { skelda_->Play(0, cycleAnimationName_, Loop::Yes); }

void VisualMagic::SetReactionsEnabled(bool reacts) const {
    if (reactions_) reactions_->SetEnabled(reacts);
}

void VisualMagic::StartMagicToMagicAnimation(const ComboLogicInput& input) {
    SetReactionsEnabled(false);
    GetVisualBoard().SoundPlayer().Play(comboSound_);
    const bool isHorizontal = input.origin.y == input.swappedFrom.y;
    skelda_->Play(0, isHorizontal ? comboHorizontalAnimationName_ : comboVerticalAnimationName_,
                  Loop::No);
}

// ---------------------------------------------------------------- going off
// The targets burst just after the blast, when the magic piece may already be destroyed. Targets
// that are replaced don't burst.
static Routine PlayBurstSound(VisualBoard* board, std::shared_ptr<const ActivatedMagicState> state,
                              const SoundEffectAsset* sound) {
    while (state->attackTime > 0) co_yield NextStep;
    if (state->willSwapTargetsWithDelay.empty()) board->SoundPlayer().Play(sound);
}

Routine VisualMagic::VisualizeBusyState(std::shared_ptr<ActivatedMagicState> state) {
    co_yield NextStep;  // the rules fill the state in only after this call
    const Vector3 at(float(state->origin.x), float(state->origin.y), depthInFrontOfPieces);
    BeginActivation(at);
    if (auto* const rays = GetVisualBoard().Owner().Find<VisualMagicRaySystem>())
        rays->Run(PlayBurstSound(&GetVisualBoard(), state, burstSound_));
    for (bool hasBlasted = false; state->attackTime > 0; co_yield NextStep) {
        Owner().position = at;
        AimAtNewTargets(*state);
        if (state->attackTime <= blastEffectTime_ && !std::exchange(hasBlasted, true)) Blast(at);
    }
    SetReactionsEnabled(true);
    Owner().SetActive(false);
}

void VisualMagic::BeginActivation(Vector3 at) {
    SetReactionsEnabled(false);
    if (!raysShowTargetColor_) ShowColor(ColorableState::TryGetColour(&GetPiece()));
    SpawnEffectInstance(GetVisualBoard(), chargeEffect_, at);
    GetVisualBoard().HapticFeedback().StartHapticFeedback(initialFeedback_);
    GetVisualBoard().SoundPlayer().Play(comboSound_);
    skelda_->Play(0, activateAnimationName_, Loop::No);
    skelda_->Queue(0, cycleAnimationName_, Loop::Yes);
    targetsAlreadyIterated_.clear();
}

void VisualMagic::Blast(Vector3 at) {
    GetVisualBoard().HapticFeedback().StartHapticFeedback(blastFeedback_);
    SpawnEffectInstance(GetVisualBoard(), blastEffect_, at - Vector3(0, 0, 1));
}

// ---------------------------------------------------------------- targets
// Targets that appear together get their rays one after another. Falling ones get them at once.
void VisualMagic::AimAtNewTargets(const ActivatedMagicState& state) {
    const float rayTime = state.attackTime - rayAnimationDuration_ - BoardTime::DeltaTime();
    const auto delayPerRay = [&](std::span<Piece* const> targets) {
        return std::max(rayTime, 0.0f) / float(std::max<std::size_t>(targets.size(), 1));
    };
    IterateTargetList(state.targets, state, AreAttached::No, delayPerRay(state.targets));
    IterateTargetList(state.attachmentTargets, state, AreAttached::Yes,
                      delayPerRay(state.attachmentTargets));
    std::vector<Piece*> falling;
    for (const auto& target : state.gravityTargets.GetAllTargets()) falling.push_back(target.piece);
    IterateTargetList(falling, state, AreAttached::No, 0);
}

void VisualMagic::IterateTargetList(std::span<Piece* const> targets,
                                    const ActivatedMagicState& state, AreAttached areAttached,
                                    float delayPerRay) {
    float currentDelay = 0;
    for (Piece* const target : targets) {
        if (std::ranges::count(targetsAlreadyIterated_, target->Number())) continue;
        targetsAlreadyIterated_.push_back(target->Number());
        TriggerTargetVisuals(*target, state, areAttached, currentDelay);
        currentDelay += delayPerRay;
    }
}

// The effect starts with the ray, and follows the target, which may be falling.
static Routine SpawnRayHitEffect(VisualBoard* board, std::string effect, Ref<Node> target,
                                 Vector2 at, float delay) {
    co_yield FiberHelper::Wait(delay);
    const Ref<BoardEffect> hit =
        SpawnEffectInstance(*board, effect, {at.x, at.y, depthInFrontOfPieces});
    for (; hit && target; co_yield NextStep)
        hit->Owner().position = {target->position.x, target->position.y, depthInFrontOfPieces};
}

static Routine SpawnSwapEffect(VisualBoard* board, std::string effect, Vector2 at, float delay) {
    co_yield FiberHelper::Wait(delay);
    SpawnEffectInstance(*board, effect, {at.x, at.y, depthInFrontOfPieces});
}

// If a target is to be replaced, its ray arrives at that moment, and the light around the new piece
// follows baseRayDelay_ later. Targets under an attachment, and all targets of an attack that
// replaces none, are marked until they are hit together.
void VisualMagic::TriggerTargetVisuals(Piece& target, const ActivatedMagicState& state,
                                       AreAttached areAttached, float currentDelay) {
    VisualBoard& board = GetVisualBoard();
    VisualPiece* const look = board.GetVisualPiece(target);
    auto* const rays = board.Owner().Find<VisualMagicRaySystem>();
    if (!look || !rays) return;
    const auto& swaps = state.willSwapTargetsWithDelay;
    const auto swap = std::ranges::find(swaps, &target, &DelayedSwap::piece);
    const bool isSwapped = swap != swaps.end();
    const float delay = isSwapped ? swap->secondsLeft - baseRayDelay_ : currentDelay;
    const Vector2 at(look->Owner().position);
    rays->StartRay(GetVisualPiece(), look, delay, raysShowTargetColor_);
    rays->Run(SpawnRayHitEffect(&board, rayHitEffect_, look->Owner(), at, delay));
    if (isSwapped)
        return rays->Run(
            SpawnSwapEffect(&board, swapPieceEffect_, at, swap->secondsLeft + baseRayDelay_));
    if (!swaps.empty() && areAttached == AreAttached::No) return;
    const float hit = baseRayDelay_ + currentDelay;
    MarkTarget(*look, hit, state.attackTime - hit);
}

void VisualMagic::MarkTarget(VisualPiece& target, float delay, float duration) {
    constexpr float outlineExtraTime = 0.2f;  // seconds that the outline outlasts the attack
    Node& look = target.Owner();
    if (auto* const outline = look.Find<IVisualOutline>())
        outline->BeginToShowFullEffect(delay, duration + outlineExtraTime);
    auto* const shake = look.Find<MagicShake>();
    (shake ? *shake : look.Add<MagicShake>()).BeginShake(delay, duration);
}

// ---------------------------------------------------------------- shake
Routine MagicShake::DoShake(float delay, float duration) {
    co_yield FiberHelper::Wait(delay);
    const Piece& piece = Owner().Find<VisualPiece>()->GetPiece();
    for (; duration > 0 && piece.Busyness().Get<GravityBusyState>(); duration -= frameClock.step)
        co_yield NextStep;
    constexpr float shortest = 0.25f, amount = 0.12f, tremor = 50;
    if (duration <= shortest) co_return;
    const auto looks = Owner().FindNodes("Look");
    std::vector<Routine> shakes;  // of the parts, because the board sets the position of the piece
    for (Node* const part : looks.empty() ? Owner().Children() : std::vector{looks.front()})
        shakes.push_back(
            FiberAnimation::ShakeDecreasingLocalPosition(*part, duration, amount, tremor, 0));
    co_yield FiberHelper::RunParallel(std::move(shakes));
}
