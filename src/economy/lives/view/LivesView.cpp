#include "LivesView.h"

#include "economy/lives/ILivesRules.h"
#include "economy/lives/IRequestLives.h"
#include "economy/visuals/ISpendItemAnimationFlowFactory.h"
#include "engine/assets/asset_loader.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/run_flow.h"
#include "foundation/time/clock.h"
#include "rewards/effects/LandingSound.h"

#include <algorithm>

static constexpr int mostFlyingHearts = 10;  // the last one brings all further lives

void LivesView::Members(MemberList& m) {
    m("livesTimer", livesTimer_);
    m("livesTimerPivot", livesTimerPivot_);
    m("timerNonOutOfLivesPivot", timerNonOutOfLivesPivot_);
    m("timerOutOfLivesPivot", timerOutOfLivesPivot_);
    m("skeldaLivesText", skeldaLivesText_);
    m("skeldaUnlimitedImage", skeldaUnlimitedImage_);
    m("cups", cups_);
    m("outOfLivesPivot", outOfLivesPivot_);
    m("hasLivesPivot", hasLivesPivot_);
    m("fullLivesPivot", fullLivesPivot_);
    m("unlimitedLivesPivot", unlimitedLivesPivot_);
    m("requestLivesPivot", requestLivesPivot_);
    m("requestAtOutOfLivesButton", requestAtOutOfLivesButton_);
    m("continueButton", continueButton_);
    m("currencyWidget", currencyWidget_);
    m("shimmer", shimmer_);
    m("refillButtonText", refillButtonText_);
    m("refillButtonIcon", refillButtonIcon_);
    m("flyingRefillTemplate", flyingRefillTemplate_);
    m("flyDuration", flyDuration_);
    m("flyDelayPerLife", flyDelayPerLife_);
    m("animateRefillFrom", animateRefillFrom_);
    m("animateRefillTo", animateRefillTo_);
}

void LivesView::Actions(ActionList& a) {
    const auto add = [&](const char* name, Event<>& event) {
        a(name, [this, &event] {
            if (!allInputIsDisabled_) event.Raise();
        });
    };
    add("OnDismissed", Dismissed);
    add("OnRefillClicked", BuyLivesClicked);
    add("OnFreeLivesClicked", FreeLivesClicked);
    if (CanRequestLives()) add("OnRequestLivesClicked", RequestLivesClicked);
}

bool LivesView::CanRequestLives() const {
    return requestLives_ && requestLives_->IsRequestingLivesAvailable();
}

void LivesView::Initialize(const ILivesRules& livesRules, const IRequestLives& requestLives,
                           ISpendItemAnimationFlowFactory& animationFlowFactory) {
    livesRules_ = &livesRules;
    requestLives_ = &requestLives;
    animationFlowFactory_ = &animationFlowFactory;
    allInputIsDisabled_ = isStateUpdatingPaused_ = false;
    timerFiber_.Start(RefreshEverySecond());
}

// Doesn't update the time while hearts fly in: it would say "Full" before they have landed.
Routine LivesView::RefreshEverySecond() const {
    for (float passed = 1;; passed += frameClock.step) {
        if (passed >= 1 && flyingLives_ == 0) {
            livesTimer_->Refresh();
            passed = 0;
        }
        co_yield NextStep;
    }
}

void LivesView::Exit() {
    shimmer_->Clear();
    shimmer_->Stop();
    timerFiber_.Terminate();
}

// ---------------------------------------------------------------- the four states
void LivesView::UpdateState(int livesBefore, int currentLives, int maxLives,
                            bool hasUnlimitedLives) {
    livesBefore_ = livesBefore;
    const State state{currentLives, maxLives, hasUnlimitedLives};
    if (isStateUpdatingPaused_) {
        cachedState_ = state;
        return;
    }
    Show(state);
    const bool hasNewLife = !hasUnlimitedLives && currentLives > livesBefore;
    if (hasNewLife) PlayLandingEffects(*animateRefillTo_);
}

void LivesView::StartStateUpdating() {
    if (!std::exchange(isStateUpdatingPaused_, false) || !cachedState_) return;
    Show(*std::exchange(cachedState_, std::nullopt));
}

void LivesView::Show(const State& state) {
    maxLives_ = state.maxLives;
    if (state.hasUnlimitedLives) {
        FillCups(maxLives_);
        return Show(Shown::Unlimited);
    }
    ShowLives(state.currentLives);
    Show(state.currentLives == 0               ? Shown::OutOfLives
         : state.currentLives < state.maxLives ? Shown::HasLives
                                               : Shown::Full);
}

void LivesView::Show(Shown state) const {
    using enum Shown;
    outOfLivesPivot_->SetActive(state == OutOfLives);
    hasLivesPivot_->SetActive(state == HasLives);
    fullLivesPivot_->SetActive(state == Full);
    unlimitedLivesPivot_->SetActive(state == Unlimited);
    skeldaLivesText_->Owner().SetActive(state != Unlimited);
    skeldaUnlimitedImage_->SetActive(state == Unlimited);
    PlaceTimer(state);

    const bool canRequest = CanRequestLives();
    if (requestLivesPivot_) requestLivesPivot_->SetActive(state == HasLives && canRequest);
    if (requestAtOutOfLivesButton_)
        requestAtOutOfLivesButton_->SetActive(state == OutOfLives && canRequest);
    continueButton_->SetActive(state != OutOfLives && !(state == HasLives && canRequest));
    currencyWidget_->SetActive(state == OutOfLives);
    if (state == OutOfLives) {
        shimmer_->Clear();
        shimmer_->Stop();
        refillButtonText_->Set(livesRules_ ? std::to_string(livesRules_->RefillCost()) : "");
    } else {
        shimmer_->Play();
    }
}

void LivesView::PlaceTimer(Shown state) const {
    livesTimerPivot_->SetActive(state != Shown::Full);
    if (state == Shown::Full) return;
    if (flyingLives_ == 0) livesTimer_->Refresh();  // it may count down something else now
    Node& place = state == Shown::OutOfLives ? *timerOutOfLivesPivot_ : *timerNonOutOfLivesPivot_;
    livesTimerPivot_->GetRectangle().Write(place.GetRectangle().GetPlacement());
}

void LivesView::ShowLives(int lives) const {
    skeldaLivesText_->Set(std::to_string(lives));
    FillCups(lives);
}

// If the maximum of lives is higher than the number of cups, the last cup is only filled by the
// last life.
void LivesView::FillCups(int lives) const {
    const int cups = std::min(int(cups_.size()), maxLives_);
    const int full = lives < maxLives_ ? std::min(lives, cups - 1) : cups;
    for (int i = 0; i < int(cups_.size()); ++i) {
        cups_[i]->SetActive(i < full);
        cups_[i]->Parent()->SetActive(i < cups);
    }
}

// ---------------------------------------------------------------- the refill
Routine LivesView::AnimateLivesRefill(int livesToAnimate, std::string currencySpent, int cost) {
    ++flyingLives_;
    co_yield OnExit([view = Ref(this)] {
        if (view) --view->flyingLives_;
    });
    co_yield RunFlow(animationFlowFactory_->Create({.targetTransform = refillButtonIcon_->Owner(),
                                                    .targetView = Ref<IView>(this),
                                                    .cost = cost,
                                                    .currencyId = std::move(currencySpent)}));
    co_yield AnimateLivesRefill(livesToAnimate);
}

Routine LivesView::AnimateLivesRefill(int livesToAnimate) {
    if (livesToAnimate <= 0) co_return;
    ++flyingLives_;
    co_yield OnExit([view = Ref(this)] {
        if (view) --view->flyingLives_;
    });
    std::vector<Routine> flights;
    const int hearts = std::min(livesToAnimate, mostFlyingHearts);
    for (int i = 1; i <= hearts; ++i)
        flights.push_back(
            Fly(Assets::Create<FlyingHeartAnimation>(flyingRefillTemplate_, *animateRefillFrom_),
                flyDelayPerLife_ * float(i - 1), livesBefore_ + (i < hearts ? i : livesToAnimate)));
    animateRefillFrom_->SetLayerRecursively(animateRefillFrom_->layer);
    AnimationLivesRefillWillStart.Raise();
    co_yield FiberHelper::RunParallel(std::move(flights));
}

Routine LivesView::Fly(Ref<FlyingHeartAnimation> heart, float delay, int number) const {
    heart->Initialize(animateRefillFrom_->WorldPosition(), animateRefillTo_->WorldPosition());
    for (float passed = 0; passed < flyDuration_ + delay; passed += frameClock.step) {
        heart->UpdateProgress(passed < delay ? 0 : (passed - delay) / flyDuration_);
        co_yield NextStep;
    }
    ShowLives(number);
    PlayLandingEffects(*animateRefillTo_);
    co_yield NextStep;
    heart->Owner().SetActive(false);
}
