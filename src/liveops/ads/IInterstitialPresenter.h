// Full-screen ads without a reward. This game never shows any.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <string>

struct InterstitialProviderManagerData;

struct InterstitialImpressionParameters {
    std::string uniqueIdentifier;
};
struct InterstitialCompletedParameters {
    bool didForceClose = false;  // true if the ad didn't close normally
    std::string uniqueIdentifier;
};

struct IInterstitialProvider {
    using InterstitialStarted = std::function<void(const InterstitialImpressionParameters&)>;
    using InterstitialCompleted = std::function<void(const InterstitialCompletedParameters&)>;

    virtual ~IInterstitialProvider() = default;
    virtual bool IsInterstitialAvailable() const = 0;
    virtual bool IsRequestingInterstitial() const = 0;
    virtual void RequestInterstitial() = 0;
    virtual int Priority() const = 0;  // the highest is asked first
    virtual std::string AdProviderDisplayName() const = 0;
    virtual bool AreInterstitialsEnabled() const = 0;
    // Calls each function at most once. Ends when the ad has closed or can't be shown.
    virtual Routine ShowInterstitial(InterstitialStarted interstitialStarted,
                                     InterstitialCompleted interstitialCompleted) = 0;
};

struct IInterstitialRequirement {
    virtual ~IInterstitialRequirement() = default;
    virtual bool RequirementIsMet(const InterstitialProviderManagerData& data) const = 0;
};

struct IInterstitialPresenter {
    virtual ~IInterstitialPresenter() = default;
    virtual void Register(IInterstitialProvider& provider) = 0;  // throws if already registered
    virtual bool IsInterstitialAvailable() const = 0;            // ignores the requirements
    virtual bool IsInterstitialAvailableForProvider(std::string_view providerName) const = 0;
    virtual void RegisterRequirement(const IInterstitialRequirement& requirement) = 0;
    virtual void RequestInterstitial() = 0;
    virtual Routine ShowInterstitial() = 0;  // only if all requirements are met
    virtual bool InterstitialRequirementsAreMet() const = 0;
    virtual Routine FetchAndShowInterstitial(int timeoutSeconds) = 0;
};

struct IInterstitialPresenterDataProvider {
    virtual ~IInterstitialPresenterDataProvider() = default;
    virtual int TotalInterstitialsShown() const = 0;  // since the game was installed
};

// Each event passes the provider's name.
struct IInterstitialEvents {
    virtual ~IInterstitialEvents() = default;
    Event<const std::string&> OnInterstitialCompleted, OnInterstitialImpression,
        OnInterstitialFailed;
};
