#include "LevelRewardItem.h"

#include "economy/items/InventoryItem.h"
#include "economy/items/InventoryKey.h"
#include "economy/times/IUnlimitedItemsService.h"
#include "engine/motion/transform_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"
#include "rewards/core/RewardIcon.h"
#include "ui/languages/TimeFormattingUtility.h"

void LevelRewardItem::Members(MemberList& m) {
    m("icon", icon_);
    m("pivotForEffects", pivotForEffects_);
    m("particles", particles_);
    m("baseColorSet", baseColorSet_);
    m("multiplierPivot", multiplierPivot_);
    m("multiplierLabel", multiplierLabel_);
    m("animateMultiplierFrom", animateMultiplierFrom_);
    m("animateMultiplierTo", animateMultiplierTo_);
    m("multiplierAnimationDuration", multiplierAnimationDuration_);
    m("multiplierAnimationCurve", multiplierAnimationCurve_);
    m("multiplierScaleCurve", multiplierScaleCurve_);
    m("multiplierColorSet", multiplierColorSet_);
    m("specialMultiplierColorSet", specialMultiplierColorSet_);
    m("multiplierEffect", multiplierEffect_);
    m("amountImpactScaleCurve", amountImpactScaleCurve_);
    m("amountImpactScaleDuration", amountImpactScaleDuration_);
    m("scaleImpactPivot", scaleImpactPivot_);
}

void LevelRewardItem::SetAmountActiveState(bool active) {
    icon_->amountLabel->Owner().SetActive(active);
}

void LevelRewardItem::SetParticlesActiveState(bool active) {
    if (active)
        particles_->Play();
    else
        particles_->Stop();
}

// ---------------------------------------------------------------- the initial state
std::string LevelRewardItem::AmountText(int amount) const {
    return isUnlimited_ ? TimeFormattingUtility::GetShorthandTimeWithNoZeroValues(amount)
                        : std::to_string(amount);
}

void LevelRewardItem::Setup(const IUnlimitedItemsService& unlimitedItems, std::string item,
                            const Amounts& amounts) {
    itemId_ = std::move(item);
    amounts_ = amounts;
    isUnlimited_ = unlimitedItems.Exists(itemId_);
    icon_->Show(ItemOfKey(itemId_), AmountText(isUnlimited_ ? amounts.fullAddedAmount
                                                            : amounts.addedAmountPreMultiplier));
    icon_->unlimitedBadge->SetActive(isUnlimited_ && itemId_ != InventoryItem::UnlimitedLives);
    multiplierLabel_->Set(std::to_string(amounts.multiplier));
    multiplierPivot_->SetActive(amounts.multiplier > 1);
    PlaceBadge(0);
    baseColorSet_.SetColors(*icon_->amountLabel);
    if (!amounts.useSpecialColor) return;
    specialMultiplierColorSet_.Colorize(*multiplierPivot_);
    specialMultiplierColorSet_.Colorize(multiplierEffect_->Owner());
}

// ---------------------------------------------------------------- the badge
// Moves the badge between its two markers: 0 is the start, 1 the end.
void LevelRewardItem::PlaceBadge(float part) const {
    multiplierPivot_->SetWorldPosition(LerpNoClamp(animateMultiplierFrom_->WorldPosition(),
                                                   animateMultiplierTo_->WorldPosition(), part));
}

void LevelRewardItem::ShowFullAmount() {
    multiplierPivot_->SetActive(false);
    icon_->amountLabel->Set(AmountText(amounts_.fullAddedAmount));
    (amounts_.useSpecialColor ? specialMultiplierColorSet_ : multiplierColorSet_)
        .SetColors(*icon_->amountLabel);
    multiplierEffect_->Owner().Call("Play");  // also its sound
}

// This routine runs in the item's own fiber, so the item outlives it.
Routine LevelRewardItem::AnimateBadge(Ref<LevelRewardItem> item) {
    if (item->amounts_.multiplier < 2) co_return;
    co_yield FiberHelper::Wait(0.2f);
    Node& badge = *item->multiplierPivot_;
    const Vector3 size = badge.scale;
    co_yield OnExit([badge = item->multiplierPivot_, size] {
        if (badge) badge->scale = size;
    });
    const float duration = item->multiplierAnimationDuration_;
    for (float time = 0; time < duration; time += frameClock.step) {
        item->PlaceBadge(item->multiplierAnimationCurve_(time / duration));
        badge.scale = size * item->multiplierScaleCurve_(time / duration);
        co_yield NextStep;
    }
    item->PlaceBadge(1);
    item->ShowFullAmount();
    co_yield FiberAnimation::LocalScaleAnimation(
        item->scaleImpactPivot_, item->amountImpactScaleCurve_, item->amountImpactScaleDuration_);
    co_yield FiberHelper::Wait(0.1f);
}

Routine LevelRewardItem::AnimateMultiplier() {
    const Ref<LevelRewardItem> self = *this;
    multiplierAnimationFiber_.Start(AnimateBadge(self));
    while (self && !multiplierAnimationFiber_.IsTerminated()) co_yield NextStep;
}
