#include "AftermathCollectWidget.h"

#include "AmountChangeEffect.h"
#include "board/systems/BoardTime.h"
#include "engine/assets/asset_loader.h"
#include "engine/canvas/text.h"
#include "engine/motion/particles.h"
#include "foundation/time/clock.h"
#include "ui/flights/TransformMoveUtility.h"

// ---------------------------------------------------------------- the slot
void AftermathGoalSlot::Members(MemberList& m) {
    m("goalAmountLabel", goalAmountLabel_);
    m("impact", impact_);
    m("sound", sound_);
    m("icon", icon_);
    m("bounceDuration", bounceDuration_);
    m("bounceCurve", bounceCurve_);
}

void AftermathGoalSlot::OnUpdate() {
    if (!fiber_.IsTerminated()) fiber_.Step();
}

void AftermathGoalSlot::UpdateGoalAmount(int addedAmount) {
    goalAmountCollected_ += addedAmount;
    goalAmountLabel_->Set(std::to_string(goalAmountCollected_));
}

void AftermathGoalSlot::Collect(int amount) {
    UpdateGoalAmount(amount);
    sound_->PlayWithRisingPitch();
}

void AftermathGoalSlot::Impact() {
    if (!fiber_.IsTerminated()) return;
    impact_->Play();
    fiber_.Start(Bounce(*this));
}

Routine AftermathGoalSlot::Bounce(Ref<AftermathGoalSlot> slot) {
    Node& icon = *slot->icon_;
    const Vector3 size = icon.scale;
    for (float time = 0; time < slot->bounceDuration_; time += frameClock.step) {
        icon.scale = size * slot->bounceCurve_(time / slot->bounceDuration_);
        co_yield NextStep;
    }
    icon.scale = size;
}

// ---------------------------------------------------------------- flying into it
void AftermathCollectEffect::Members(MemberList& m) {
    m("scaleCurve", scaleCurve_);
    m("duration", duration_);
    m("trail", trail_);
    m("bezier", bezier_);
    m("rotationSpeed", rotationSpeed_);
    m("rotationPivot", rotationPivot_);
    m("rotationAxis", rotationAxis_);
}

void AftermathCollectEffect::OnUpdate() {
    rotationPivot_->rotation =
        rotationPivot_->rotation *
        Quaternion::FromAngles(rotationAxis_ * (rotationSpeed_ * frameClock.step));
}

void AftermathCollectEffect::Show(float progress, Vector3 size) {
    Owner().SetWorldPosition(
        TransformMoveUtility::QuadraticBezierInterpolation(progress, *bezier_));
    Owner().scale = size * scaleCurve_(progress);
}

Routine AftermathCollectEffect::Fly(Ref<AftermathGoalSlot> slot) {
    const Ref<AftermathCollectEffect> self = *this;
    const Vector3 size = Owner().scale;
    bezier_->SetControlPoints(Owner().WorldPosition(), slot->Owner().WorldPosition());
    trail_->space = Owner().Parent();
    trail_->Play();
    for (float time = 0; self && slot && time <= duration_; time += BoardTime::DeltaTime()) {
        Show(time / duration_, size);
        co_yield NextStep;
    }
}

// ---------------------------------------------------------------- the panel
void AftermathCollectWidget::Members(MemberList& m) {
    m("collectGoalWidget", collectGoalWidget_);
    m("slotPrefab", slotPrefab_);
    m("collectEffect", collectEffect_);
    m("amountChangeEffect", amountChangeEffect_);
    m("slotGrid", slotGrid_);
}

Routine AftermathCollectWidget::ReplaceGoalsWithAftermathGoal(int initialGoalAmount) {
    collectGoalWidget_->ClearSlots();
    collectGoalWidget_->Owner().SetActive(true);  // levels without goals may hide it
    for (Node* const old : slotGrid_->Children()) old->Destroy();
    slot_ = Assets::Create<AftermathGoalSlot>(slotPrefab_, *slotGrid_);
    slot_->Owner().SetLayerRecursively(slotGrid_->layer);
    slot_->UpdateGoalAmount(initialGoalAmount);
    slot_->Impact();
    co_return;
}

void AftermathCollectWidget::ForceUpdateAmount(int amount) {
    if (slot_) slot_->Collect(amount);
}

AmountChangeEffect& AftermathCollectWidget::ShowAmount(int amount, Vector3 place,
                                                       AmountChangeEffect* custom) const {
    AmountChangeEffect& shown =
        custom ? *slotGrid_->Add(custom->Owner().Copy()).Find<AmountChangeEffect>()
               : Assets::Create<AmountChangeEffect>(amountChangeEffect_, *slotGrid_);
    shown.amount = amount;
    shown.Owner().SetWorldPosition(place);
    collectGoalWidget_->TransferToPanelLayer(shown.Owner());
    return shown;
}

// The number is destroyed together with the effect.
static Routine FlyIntoSlot(Ref<AftermathCollectEffect> effect, Ref<AmountChangeEffect> number,
                           Ref<AftermathGoalSlot> slot, int amount) {
    number->Animate();
    co_yield effect->Fly(slot);
    if (slot) {
        slot->Collect(amount);
        slot->Impact();
    }
    if (effect) effect->Owner().Destroy();
    if (number) number->Owner().Destroy();
}

void AftermathCollectWidget::AnimateCollectedAmountToGoal(int amount, Vector3 startWorldPosition) {
    if (!slot_) return;
    auto& effect = Assets::Create<AftermathCollectEffect>(collectEffect_, *slotGrid_);
    effect.Owner().SetWorldPosition(startWorldPosition);
    collectGoalWidget_->TransferToPanelLayer(effect.Owner());
    fiberRunner_.Run(
        FlyIntoSlot(effect, ShowAmount(amount, startWorldPosition, nullptr), slot_, amount));
}

static Routine ShowNumber(Ref<AmountChangeEffect> number) {
    number->Animate();
    while (number && number->IsAnimating()) co_yield NextStep;
    if (number) number->Owner().Destroy();
}

Ref<AmountChangeEffect> AftermathCollectWidget::AnimateCollectedEffect(
    int amount, Vector3 startWorldPosition, AmountChangeEffect* customEffect) {
    AmountChangeEffect& number = ShowAmount(amount, startWorldPosition, customEffect);
    fiberRunner_.Run(ShowNumber(number), StepOnce::Yes);
    return number;
}
