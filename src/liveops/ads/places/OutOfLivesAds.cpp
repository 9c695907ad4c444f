/*
 * Lets a player without lives watch a video for a free one. The rules decide whether there is an
 * offer, the flow shows the video, and the widget hides or fades its button. The flow gives no
 * life itself: it only reports to its caller whether the video was completed. Videos are requested
 * after boot, when the button can't be offered and after a video was shown, so that one can be
 * ready for the next offer.
 */
#include "OutOfLivesAds.h"

#include "ClientAdContextStrings.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "economy/items/InventoryItem.h"
#include "economy/lives/ILivesManager.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/records/members.h"
#include "liveops/ads/IRewardedVideoAnalytics.h"
#include "liveops/ads/IRewardedVideoPresenter.h"
#include "liveops/ads/rewarded/IAdsPresenter.h"
#include "ui/views/tutorials/TutorialRegistries.h"

static constexpr auto adContext = ClientAdContextStrings::OUT_OF_LIVES;

// ---------------------------------------------------------------- the free life
bool AdsLivesRules::IsFreeLivesAvailable() const {
    // A player with even one life left gets false, whether or not a video is ready.
    return livesManager_.IsOutOfLives() && adsPresenter_.CanShowAd(adContext);
}

Routine AdsFreeLivesFlow::Run(EnumeratorResult<bool> succeeded) {
    // Set before the first exit, so that a caller who reuses the object doesn't read an old true.
    succeeded.value = false;
    // Asks again, because the answer may have changed since the button appeared.
    if (!adsPresenter_.CanShowAd(adContext)) co_return;
    // Passed by value but read here afterwards: copies of an EnumeratorResult share one value.
    // It's valid only once ShowAd has finished.
    const EnumeratorResult<ShowAdResult> result;
    co_yield adsPresenter_.ShowAd(adContext, result);
    succeeded.value = result.value.completed;
    adsPresenter_.PrepareAds();
}

// ---------------------------------------------------------------- the button
void OutOfLivesAdsWidget::Members(MemberList& m) {
    m("animateFrom", animateFrom_, "Where the hearts fly from");
    m("livesView", livesView_);
    m("objectsForFadeAnimation", objectsForFadeAnimation_);
}

void OutOfLivesAdsWidget::Initialize(bool canShowAds) {
    if (!canShowAds) return Owner().SetActive(false);
    if (!livesView_) return;
    connections_.push_back(livesView_->FreeLivesClicked.Connect([this] {
        triedFreeLives_ = true;
        if (animateFrom_) animateFrom_->SetWorldPosition(Owner().WorldPosition());
    }));
    // The refill event doesn't say which button caused it, so the other buttons clear the flag. If
    // the player tries a free life and then buys lives, the refill doesn't fade this button.
    for (Event<>* const other : {&livesView_->BuyLivesClicked, &livesView_->RequestLivesClicked})
        connections_.push_back(other->Connect([this] { triedFreeLives_ = false; }));
    connections_.push_back(livesView_->AnimationLivesRefillWillStart.Connect([this] {
        if (triedFreeLives_) fiber_.Start(FadeOut());
    }));
}

Routine OutOfLivesAdsWidget::FadeOut() const {
    // The lambda has its own copy of the list and skips graphics that were destroyed meanwhile. At
    // a progress of 0.25, alpha is 0.75.
    return FiberAnimation::Animate(0.3f, [graphics = objectsForFadeAnimation_](float progress) {
        for (const Ref<Graphic>& graphic : graphics)
            if (graphic) graphic->colour.a = 1 - progress;
    });
}

// If the button can't be offered, requests a video, so that it can appear the next time.
void OutOfLivesAdsWidgetController::InitializeComponent(OutOfLivesAdsWidget& widget) {
    // Asked once and used twice, so that a display is logged only for a button that stays visible.
    const bool isOffered = livesRules_.IsFreeLivesAvailable();
    widget.Initialize(isOffered);
    isOffered ? LogWidgetShown() : adsPresenter_.PrepareAds();
}

void OutOfLivesAdsWidgetController::LogWidgetShown() const {
    analytics_.LogVideoPlacementDisplayed(
        {adContext, {{InventoryItem::Life, livesRules_.AmountGivenAsFree()}}});
}

// ---------------------------------------------------------------- the whole system
OutOfLivesAdsSystemComposer::OutOfLivesAdsSystemComposer(
    IAdsPresenter& adsPresenter, IRewardedVideoAnalytics& analytics,
    TutorialConditionRegistry& tutorialConditions, ILivesManager& livesManager,
    IApplicationLifeCycleEvents& lifeCycle)
    : freeLivesFlow(adsPresenter),
      livesRules(adsPresenter, livesManager),
      widgetController_(livesRules, adsPresenter, analytics),
      tutorialCondition_(livesRules),
      bootCompleted_(
          lifeCycle.BootCompleted.Connect([&adsPresenter] { adsPresenter.PrepareAds(); })) {
    tutorialConditions.Add(tutorialCondition_);
}
