/*
 * Plays the celebration after a win and reports taps on it. PlayBreakerAnimation runs the overlay,
 * the text and the figure side by side, then fades the overlay out again. A second fiber makes the
 * button usable after the same delay that holds back the text.
 */
#include "LevelCompletedBreakerView.h"

#include "foundation/fibers/fiber_helper.h"
#include "ui/views/effects/UIFadeUtility.h"

void LevelCompletedBreakerView::Members(MemberList& m) {
    m("jingleSoundFX", jingleSoundFX_);
    m("tapToContinue", tapToContinue_);
    m("darkOverlay", darkOverlay_);
    m("celebrationParticles", celebrationParticles_);
    m("celebrationSkelda", celebrationSkelda_);
    m("skeldaAnimationName", skeldaAnimationName_);
    m("fadeDuration", fadeDuration_);
    m("logoFadeInDuration", logoFadeInDuration_);
    m("maxOverlayAlpha", maxOverlayAlpha_);
    m("skip", skip_, "Must be unusable at first, so that taps make no sound until they count");
}

void LevelCompletedBreakerView::Actions(ActionList& a) {
    a("Skip", [this] { Skipped.Raise(); });
}

// The caller must end this routine before the view is destroyed.
Routine LevelCompletedBreakerView::PlayBreakerAnimation() {
    co_yield NextStep;
    celebrationParticles_->Play();
    jingleSoundFX_->Play();
    // Runs apart from this routine, so ending the routine doesn't end it. OnDestroyed has to,
    // because the callback uses a member of the view.
    logoFadeFiber_.Start(
        FiberHelper::RunDelayed(logoFadeInDuration_, [this] { skip_->SetUsable(true); }));
    std::vector<Routine> all;
    all.push_back(UIFadeUtility::FadeAlpha(darkOverlay_, 0, maxOverlayAlpha_, fadeDuration_));
    // The text only appears once a tap counts.
    all.push_back(FiberHelper::RunDelayed(
        logoFadeInDuration_, UIFadeUtility::FadeAlpha(tapToContinue_, 0, 1, fadeDuration_)));
    all.push_back(PlaySkeldaCelebration());
    // With a delay of 1 and a fade of 0.5, the text is complete at 1.5. A longer figure animation
    // holds back the final fade further.
    co_yield FiberHelper::RunParallel(std::move(all));
    celebrationParticles_->Stop();
    co_yield UIFadeUtility::FadeAlpha(darkOverlay_, maxOverlayAlpha_, 0, fadeDuration_);
}

Routine LevelCompletedBreakerView::PlaySkeldaCelebration() const {
    Node& figure = celebrationSkelda_->Owner();
    figure.SetActive(true);
    const auto animation = celebrationSkelda_->Play(0, skeldaAnimationName_, Loop::No);
    co_yield FiberHelper::Wait(animation->Length());
    figure.SetActive(false);
}
