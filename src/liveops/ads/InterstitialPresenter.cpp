/*
 * Picks a provider for a full-screen ad, plays the ad and passes on what the provider reports.
 * ShowInterstitial checks the requirements, takes the first enabled provider with an ad and hands
 * it to Show. Show turns the provider's two callbacks into analytics, stored counts and events.
 * The stored data is what the requirements are given, so a completed ad affects whether the next
 * one may be shown.
 */
#include "InterstitialPresenter.h"

#include "AdsAnalytics.h"
#include "AdsLog.h"
#include "InterstitialStorage.h"
#include "RegisterAdProvider.h"
#include "foundation/time/clock.h"
#include "persistence/device/ActivityManager.h"

void InterstitialPresenter::Register(IInterstitialProvider& provider) {
    RegisterAdProvider(providers_, provider);
}

int InterstitialPresenter::TotalInterstitialsShown() const {
    return storage_.GetData().totalInterstitialsShown;
}

// ---------------------------------------------------------------- available ads
bool InterstitialPresenter::IsInterstitialAvailable() const {
    return std::ranges::any_of(providers_, &IInterstitialProvider::IsInterstitialAvailable);
}

bool InterstitialPresenter::IsInterstitialAvailableForProvider(
    std::string_view providerName) const {
    const auto found = std::ranges::find_if(providers_, [providerName](const auto* provider) {
        return provider->AdProviderDisplayName() == providerName;
    });
    return found != providers_.end() && (*found)->AreInterstitialsEnabled() &&
           (*found)->IsInterstitialAvailable();
}

void InterstitialPresenter::RequestInterstitial() {
    for (IInterstitialProvider* const provider : providers_)
        if (provider->AreInterstitialsEnabled()) provider->RequestInterstitial();
}

// Goes through providers_ in order and returns null if none fits. If the first is disabled, the
// second has no ad and the third has one, the third is returned and only the second is logged.
IInterstitialProvider* InterstitialPresenter::FindProviderWithInterstitial() const {
    for (IInterstitialProvider* const provider : providers_) {
        if (!provider->AreInterstitialsEnabled()) continue;
        if (provider->IsInterstitialAvailable()) return provider;
        Log::Info(adsLog, "No interstitials were available for provider {0}.",
                  NameOf(typeid(*provider)));
    }
    return nullptr;
}

// ---------------------------------------------------------------- showing an ad
bool InterstitialPresenter::InterstitialRequirementsAreMet() const {
    // True if no requirements are registered. Stops at the first one that isn't met.
    return std::ranges::all_of(interstitialRequirements_, [this](const auto* requirement) {
        return requirement->RequirementIsMet(storage_.GetData());
    });
}

Routine InterstitialPresenter::ShowInterstitial() {
    // If no ad can be shown, here or below, only a warning is logged. OnInterstitialFailed passes
    // a provider's name, so it isn't raised.
    if (!InterstitialRequirementsAreMet()) {
        Log::Warning(adsLog, "Could not show interstitials as requirements are not met.");
        co_return;
    }
    IInterstitialProvider* const provider = FindProviderWithInterstitial();
    if (provider)
        co_yield Show(provider);
    else
        Log::Warning(adsLog,
                     "Failed showing interstitial, no provider had an interstitial available.");
}

Routine InterstitialPresenter::Show(IInterstitialProvider* provider) {
    const std::string name = provider->AdProviderDisplayName(), type = NameOf(typeid(*provider));
    ActivityManager::PushIgnoreNextOnResumeEventIfNoNewIntent();
    // The pop is set up before the ad starts, so that the push is matched when this routine exits.
    co_yield OnExit([] { ActivityManager::PopIgnoreNextOnResumeEventIfNoNewIntent(); });
    // The callbacks below capture these locals by reference, so the provider may call them only
    // while this routine is alive.
    bool didShowInterstitial = false, didCompleteInterstitial = false;
    Log::Info(adsLog, "Showing interstitial for {0}", type);
    co_yield provider->ShowInterstitial(
        [&](const InterstitialImpressionParameters& parameters) {
            Log::Info(adsLog, "Started interstitial for {0}", type);
            interstitialAnalytics_.LogInterstitialImpression(name, parameters.uniqueIdentifier);
            OnInterstitialImpression.Raise(name);
            didShowInterstitial = true;
        },
        [&](const InterstitialCompletedParameters& parameters) {
            Log::Info(adsLog, "Completed interstitial for {0}", type);
            interstitialAnalytics_.LogInterstitialCompleted(name, parameters.uniqueIdentifier,
                                                            parameters.didForceClose);
            // Counts force-closed ads too. Comes before the event, so a listener that reads
            // TotalInterstitialsShown gets the new count.
            storage_.RegisterInterstitialShown();
            OnInterstitialCompleted.Raise(name);
            didCompleteInterstitial = true;
        });
    // An ad that started but never reported its completion raises both OnInterstitialImpression
    // and OnInterstitialFailed, and isn't counted.
    if (!didShowInterstitial || !didCompleteInterstitial) OnInterstitialFailed.Raise(name);
}

Routine InterstitialPresenter::FetchAndShowInterstitial(int timeoutSeconds) {
    if (!IsInterstitialAvailable()) RequestInterstitial();
    // With a timeout of 5 at time 100, the wait ends at 105 at the latest. A timeout of 0 doesn't
    // wait. ShowInterstitial runs in either case, and the requirements are checked only then.
    const double deadline = frameClock.unscaledTime + timeoutSeconds;
    while (!IsInterstitialAvailable() && frameClock.unscaledTime < deadline) co_yield NextStep;
    co_yield ShowInterstitial();
}
