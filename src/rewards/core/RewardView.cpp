#include "RewardView.h"

#include "engine/canvas/text.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_helper.h"
#include "liveops/ads/rewarded/view/AttachAdsWidget.h"

void RewardView::Members(MemberList& m) {
    m("widgetAnchor", widgetAnchor_);
    m("tapToContinue", tapToContinue_);
    m("tapToExit", tapToExit_);
    m("targets", targets_, "The counters that items fly to. Active in the template");
    m("blurPivot", blurPivot_);
    m("title", title_);
    m("subtitle", subtitle_);
    m("titleAnimator", titleAnimator_);
    m("subtitleAnimator", subtitleAnimator_);
    m("adsPivot", adsPivot_, "Gets a button for a rewarded video. Inactive in the template");
}

void RewardView::Actions(ActionList& a) {
    a("InvokeOpenClicked", [this] { InvokeOpenClicked(); });
}

void RewardView::OnCreated() {
    title_->Owner().SetActive(false);
    subtitle_->Owner().SetActive(false);
}

void RewardView::InvokeOpenClicked() {
    isTouched_ = true;
    animationFiber_.Terminate();
    OpenClicked.Raise();
    ClaimClicked.Raise();
}

// ---------------------------------------------------------------- what is shown
void RewardView::UpdateView(const RewardViewData& data) {
    isTouched_ = false;
    animationFiber_.Start(
        FiberHelper::RunParallel({ChangeText(title_, titleAnimator_, data.title),
                                  ChangeText(subtitle_, subtitleAnimator_, data.subtitle)}));
    targets_->SetActive(data.showTargets);
    tapToContinue_->SetActive(data.showTapToContinue);
    tapToExit_->SetActive(data.showTapToExit);
    blurPivot_->SetActive(data.blurBackground);
    adsPivot_->SetActive(data.showExternalWidget);
}

Routine RewardView::ChangeText(Ref<Text> label, Ref<CanvasGroupAlphaAnimator> animator,
                               std::string text) {
    if (!text.empty()) {
        label->Set(std::move(text));
        label->Owner().SetActive(true);
        co_yield animator->AnimateIn();
    } else {
        if (label->Owner().ActiveSelf()) co_yield animator->AnimateOut();
        label->Set("");
        label->Owner().SetActive(false);
    }
}

// ---------------------------------------------------------------- videos
// The name must be ClientAdContextStrings::REWARD_FLOW, otherwise no video is offered.
std::string RewardView::SupportsAdsWidgetContext() const {
    return adsPivot_ && adsPivot_->Active() ? "RewardFlow" : "";
}

void RewardView::PositionAdsWidget(IRewardedAdsWidget& widget) {
    AttachAdsWidget(*adsPivot_, widget);
}
