#include "EndlessOfferWidget.h"

#include "engine/motion/transform_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "rewards/core/IVisualReward.h"
#include "rewards/core/RewardPackageWidget.h"
#include "ui/views/widgets/GameItemRewardInstantiator.h"

#include <algorithm>

// ---------------------------------------------------------------- the button and its lock
void EndlessOfferWidgetButton::Members(MemberList& m) {
    m("lockedButtonPivot", lockedButtonPivot_);
    m("buttonPivot", buttonPivot_, "Shrinks when the box is taken");
    m("lock", lock_);
    m("lockWarningPivot", lockWarningPivot_, "Explains why a locked box can't be taken");
    m("checkbox", checkbox_, "Shown when the box has been taken");
    m("idleAnimation", idleAnimationName_);
    m("pressedAnimation", pressedAnimationName_);
    m("unlockAnimation", unlockAnimationName_);
    m("lockOpens", lockOpens_, "Called when the lock opens");
    m("darkOverlay", darkOverlayFadeAnimator_);
    m("buttonScaleCurve", buttonScaleAnimationCurve_);
    m("buttonScaleDuration", buttonScaleAnimationDuration_);
    m("lockWarningDuration", lockWarningAnimationDuration_);
    m("unlockDelay", unlockAnimationDelay_);
}

void EndlessOfferWidgetButton::Actions(ActionList& a) {
    a("InvokePressedLocked", [this] { InvokePressedLocked(); });
}

void EndlessOfferWidgetButton::OnUpdate() {
    unlockFiber_.Step();
    warningFiber_.Step();
}

void EndlessOfferWidgetButton::OnDestroyed() {
    unlockFiber_.Terminate();
    warningFiber_.Terminate();
}

void EndlessOfferWidgetButton::UpdateVisuals(bool canClaim) {
    lockedButtonPivot_->SetActive(!canClaim);
    if (!canClaim) ResetState();
}

void EndlessOfferWidgetButton::ResetState() {
    lock_->Play(idleAnimationName_);
    darkOverlayFadeAnimator_->SetInstantIn();
    checkbox_->SetActive(false);
    hasAnimatedThisUpdate_ = false;
    buttonPivot_->scale = {1, 1, 1};
}

void EndlessOfferWidgetButton::ShowUnlockAnimation() { unlockFiber_.Start(Unlock()); }

Routine EndlessOfferWidgetButton::Unlock() {
    co_yield FiberHelper::Wait(unlockAnimationDelay_);
    lock_->Play(unlockAnimationName_);
    lockOpens_.Run(Owner());
    hasAnimatedThisUpdate_ = true;
    co_yield FiberHelper::RunParallel(
        {darkOverlayFadeAnimator_->AnimateOut(), FiberHelper::Wait(lock_->Length())});
}

void EndlessOfferWidgetButton::InvokePressedLocked() {
    if (!unlockFiber_.IsTerminated() || hasAnimatedThisUpdate_) return;
    lock_->Play(pressedAnimationName_);
    warningFiber_.Start(Warn());
}

Routine EndlessOfferWidgetButton::Warn() {
    co_yield OnExit([warning = lockWarningPivot_] {
        if (warning) warning->SetActive(false);
    });
    lockWarningPivot_->SetActive(true);
    co_yield FiberHelper::Wait(lockWarningAnimationDuration_,
                               FiberHelper::WaitFlag::StopOnMouseDown);
}

static Routine ShrinkAndCheck(Ref<Node> button, Ref<Node> check, Curve curve, float seconds) {
    co_yield FiberAnimation::ScaleTransform(button, {1, 1, 1}, {}, curve, seconds);
    if (check) check->SetActive(true);
}

Routine EndlessOfferWidgetButton::AnimateButton() {
    return ShrinkAndCheck(buttonPivot_, checkbox_, buttonScaleAnimationCurve_,
                          buttonScaleAnimationDuration_);
}

// ---------------------------------------------------------------- the box
void EndlessOfferWidget::Members(MemberList& m) {
    m("maxDisplayedRewards", maxDisplayedRewards_, "Boxes with more rewards show a parcel");
    m("prices", prices_, "On the button and on its locked look");
    m("coins", coins_, "Shown next to prices in coins");
    m("rewardsPivot", rewardsPivot_);
    m("rewardAnimationPivot", rewardAnimationPivot_, "Where the rewards fly away from");
    m("infoIconPivot", infoIconPivot_, "Next to a parcel: shows what is in it");
    m("rewardPackageWidget", rewardPackageWidget_);
    m("widgetButton", widgetButton_);
    m("rewardInstantiator", rewardInstantiator_);
    m("shimmer", shimmerCanvasAnimators_, "Visible while the box can be taken");
    m("fade", fadeAnimator_);
    m("scaleCurve", scaleAnimationCurve_);
    m("scaleDuration", scaleAnimationDuration_);
}

void EndlessOfferWidget::Actions(ActionList& a) {
    a("InvokeWidgetPressed", [this] { InvokeWidgetPressed(); });
}

// If it's still the same box, its rewards aren't created again.
void EndlessOfferWidget::UpdateVisuals(EndlessOfferWidgetData data) {
    const bool isAnother = data.Progress != cachedData_.Progress;
    cachedData_ = std::move(data);
    widgetButton_->UpdateVisuals(cachedData_.CanClaim);
    Owner().SetActive(true);
    fadeAnimator_->SetInstantIn();
    for (const auto& price : prices_) price->Set(cachedData_.PriceText);
    for (const auto& coin : coins_) coin->SetActive(cachedData_.IsPaidWithCoins);
    if (isAnother) ShowRewards();
    shimmerFiber_.Start(Shimmer());
}

void EndlessOfferWidget::ShowRewards() {
    const bool isParcel = int(cachedData_.Rewards.items.size()) > maxDisplayedRewards_;
    rewardsPivot_->SetActive(!isParcel);
    infoIconPivot_->SetActive(isParcel);
    rewardPackageWidget_->SetPackage(nullptr);
    if (!isParcel) return rewardInstantiator_->InstantiateRewards(cachedData_.Rewards);
    const auto package = std::make_shared<PresentsRewardPackage>();
    package->gameItemsPackage = cachedData_.Rewards;
    package->style =
        PresentStyle(std::clamp(cachedData_.RewardChest, 0, int(PresentStyle::Yellow)));
    rewardPackageWidget_->SetPackage(package);
}

Routine EndlessOfferWidget::Shimmer() {
    std::vector<Routine> routines;
    for (const auto& animator : shimmerCanvasAnimators_)
        routines.push_back(cachedData_.CanClaim ? animator->AnimateIn() : animator->AnimateOut());
    return FiberHelper::RunParallel(std::move(routines));
}

Routine EndlessOfferWidget::PlayClaimedRewardAnimation() {
    return FiberHelper::RunParallel(
        {widgetButton_->AnimateButton(), VisualRewardRunner::RunRewardsFromTransform(
                                             rewardPackageWidget_->Owner(), &IVisualReward::Open)});
}

static Routine Fade(Ref<Node> box, Vector3 from, Vector3 to, Curve curve, float seconds,
                    Routine alpha) {
    co_yield OnExit([box, to] {
        if (box) box->scale = to;
    });
    co_yield FiberHelper::RunParallel(
        {FiberAnimation::ScaleTransform(box, from, to, curve, seconds), std::move(alpha)});
}

Routine EndlessOfferWidget::FadeOut() {
    return Fade(Owner(), {1, 1, 1}, {}, scaleAnimationCurve_, scaleAnimationDuration_,
                fadeAnimator_->AnimateOut());
}

Routine EndlessOfferWidget::FadeIn() {
    return Fade(Owner(), {}, {1, 1, 1}, scaleAnimationCurve_, scaleAnimationDuration_,
                fadeAnimator_->AnimateIn());
}
