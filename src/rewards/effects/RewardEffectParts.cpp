/*
 * Gives flights their measurements and lets counters react. Sizes come from the nodes listed in
 * Members, impacts run on a fiber that OnUpdate steps, and a target keeps its widget from
 * following the inventory between Started and Ended.
 */
#include "RewardEffectParts.h"

#include "economy/visuals/InventoryWidget.h"
#include "engine/motion/transform_animation.h"
#include "engine/node/rectangle.h"

#include <algorithm>

// ---------------------------------------------------------------- ends of a flight
void RewardEffectTransformInfo::Members(MemberList& m) {
    m("scaler", scaler_);
    m("copySizeFrom", copySizeFrom_);
    m("focusPoint", focusPoint_);
}

Vector2 RewardEffectTransformInfo::GetRectSizeToCopy() const {
    // A rectangle of 100 x 80 with a scale of 1.5 by 1.2 counts as 150 x 120: the larger axis
    // applies to both sides.
    return copySizeFrom_->GetRectangle().Size() * std::max(scaler_->scale.x, scaler_->scale.y);
}

// ---------------------------------------------------------------- impacts
void ScaleAndParticlesImpactEffect::Members(MemberList& m) {
    m("scalePivot", scalePivot_);
    m("duration", duration_);
    m("curve", curve_);
    m("particles", particles_);
}

void ScaleAndParticlesImpactEffect::TriggerImpactEffect() {
    // Icons that land during the effect don't restart it and emit no further particles.
    if (!fiber_.IsTerminated()) return;
    fiber_.Start(FiberAnimation::LocalScaleAnimation(scalePivot_, curve_, duration_));
    if (particles_) particles_->Play();
}

// ---------------------------------------------------------------- targets
void RewardTransactionTarget::Members(MemberList& m) {
    m("gameItemId", gameItemId_);
    m("inventoryWidget", inventoryWidget_);
}

void RewardTransactionTarget::SetAmount(int amount) {
    if (inventoryWidget_) inventoryWidget_->SetAmount(amount);
}

void RewardTransactionTarget::Started(int, int) {
    // A widget that follows the inventory could overwrite the amounts that SetAmount shows.
    if (inventoryWidget_) inventoryWidget_->followsInventory = false;
}

void RewardTransactionTarget::Ended() {
    if (inventoryWidget_) inventoryWidget_->followsInventory = true;
}

// ---------------------------------------------------------------- sizes
void PivotScaler::Members(MemberList& m) {
    m("pivot", pivot_);
    m("sourceRect", sourceRect_);
    m("destRect", destRect_);
}

void PivotScaler::OnEndOfFrame() {
    const float scale =
        GetScale(sourceRect_->GetRectangle().Size(), destRect_->GetRectangle().Size());
    pivot_->scale = {scale, scale, scale};
}

float PivotScaler::GetScale(Vector2 source, Vector2 dest) {
    // The smaller ratio of the two sides wins: 200 x 100 against 100 x 100 gives 1, and 100 x 100
    // against 200 x 100 gives 0.5. Both rectangles need sides above zero.
    const bool isFlatter = source.y / source.x < dest.y / dest.x;
    return isFlatter ? source.y / dest.y : source.x / dest.x;
}
