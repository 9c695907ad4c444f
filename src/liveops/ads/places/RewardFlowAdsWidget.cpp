/*
 * Shows a button with a closed gift and opens the gift when the video has paid. Inject ties the
 * button to the ad events. AnimateRewardsReceived prepares the contents and starts Open in fiber_,
 * which OnUpdate steps. WaitForAnimationToFinish covers that fiber as well as the fade of the base
 * class, so that RewardFlowAds doesn't clean up while the gift is still opening.
 */
#include "RewardFlowAdsWidget.h"

#include "ClientAdContextStrings.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/members.h"
#include "liveops/ads/rewarded/IRewardedAdsEvents.h"
#include "rewards/core/IVisualReward.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "rewards/core/RewardView.h"
#include "ui/views/effects/UIFadeUtility.h"

void RewardFlowAdsWidget::Members(MemberList& m) {
    RewardedAdsWidget::Members(m);
    m("elementsToFadeWhenRewardsAnimated", elementsToFadeWhenRewardsAnimated_);
    m("buttonPivot", buttonPivot_);
    m("giftReward", giftReward_, "The closed gift");
    m("actualRewardPivot", actualRewardPivot_, "Where the contents of the gift appear");
}

// Hides the button when a video begins. It only comes back if the video isn't watched to the end.
void RewardFlowAdsWidget::Inject(IVisualRewardFactory& visualRewards,
                                 IRewardedAdsEvents& adsEvents) {
    // A pointer, because the widget exists before its services arrive. Inject has to run before
    // any rewards are received.
    visualRewards_ = &visualRewards;
    // The events carry the place of the ad, and a video for another place mustn't touch this
    // button. Both handlers copy this lambda, which is gone when Inject returns.
    const auto show = [this](const std::string& context, bool isShown) {
        if (context == ClientAdContextStrings::REWARD_FLOW) buttonPivot_->SetActive(isShown);
    };
    adPresented_ = adsEvents.AdPresented.Connect(
        [show](const RewardedAdPresentedDTO& ad) { show(ad.context, false); });
    adFailed_ = adsEvents.AdFailed.Connect(
        [show](const RewardedAdFailedDTO& ad) { show(ad.context, true); });
}

void RewardFlowAdsWidget::OnUpdate() {
    RewardedAdsWidget::OnUpdate();
    if (!fiber_.IsTerminated()) fiber_.Step();
}

void RewardFlowAdsWidget::OnDestroyed() {
    RewardedAdsWidget::OnDestroyed();
    // Stops a gift that is still opening, since Open works on parts of this widget.
    fiber_.Terminate();
}

// Shows only the first item, but the player gets all of them.
void RewardFlowAdsWidget::AnimateRewardsReceived(const GameItemsPackage& package) {
    // Comes before the checks, so the used offer disappears even if there is nothing to animate.
    buttonPivot_->SetActive(false);
    auto* const view = Owner().FindAbove<RewardView>();
    if (!view || package.items.empty()) return;
    const auto shown = std::make_shared<PresentsRewardPackage>();
    shown->gameItemsPackage.items = {package.items.front()};
    view->MoreReceived.Raise(visualRewards_->CreateVisualReward(shown), *actualRewardPivot_);
    // Has to follow Raise, so that whatever was placed under the pivot gets this widget's layer
    // too.
    actualRewardPivot_->SetLayerRecursively(Owner().layer);
    fiber_.Start(Open(*this));
}

Routine RewardFlowAdsWidget::Open(Ref<RewardFlowAdsWidget> widget) {
    std::vector<Routine> opening;
    // The routines are only collected here and then run together, so the gift opens while the
    // other elements fade from 1 to 0.
    opening.push_back(
        VisualRewardRunner::RunRewardsFromTransform(*widget->giftReward_, &IVisualReward::Open));
    for (const Ref<Graphic>& graphic : widget->elementsToFadeWhenRewardsAnimated_)
        opening.push_back(UIFadeUtility::FadeAlpha(graphic, 1, 0, 0.5f));
    co_yield FiberHelper::RunParallel(std::move(opening));
    // The widget may have been destroyed during the animation. The contents stay hidden until now,
    // so that they don't show beside a closed gift.
    if (widget) widget->actualRewardPivot_->SetActive(true);
}

// The fiber belongs to the widget, so the loop must test the widget first: once that is destroyed,
// the pointer is invalid. If the gift is open before the fade ends, there is no further wait.
static Routine WaitForBoth(Routine fade, Ref<RewardFlowAdsWidget> widget, const Fiber* opening) {
    co_yield std::move(fade);
    while (widget && !opening->IsTerminated()) co_yield NextStep;
}

// RewardFlowAds waits here after fading in and after fading out. Only a gift that is being opened
// can make this longer than the fade.
Routine RewardFlowAdsWidget::WaitForAnimationToFinish() {
    return WaitForBoth(RewardedAdsWidget::WaitForAnimationToFinish(), *this, &fiber_);
}
