// Full-screen ads without a reward. Nothing in this game asks for one.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <string>

struct InterstitialProviderManagerData;

struct InterstitialImpressionParameters {
    std::string uniqueIdentifier;
};
struct InterstitialCompletedParameters {
    bool didForceClose = false;  // it didn't close by itself
    std::string uniqueIdentifier;
};

struct IInterstitialProvider {
    using InterstitialStarted = std::function<void(const InterstitialImpressionParameters&)>;
    using InterstitialCompleted = std::function<void(const InterstitialCompletedParameters&)>;

    virtual ~IInterstitialProvider() = default;
    virtual bool IsInterstitialAvailable() const = 0;
    virtual bool IsRequestingInterstitial() const = 0;
    virtual void RequestInterstitial() = 0;
    virtual int Priority() const = 0;  // higher ones are asked first
    virtual std::string AdProviderDisplayName() const = 0;
    virtual bool AreInterstitialsEnabled() const = 0;
    // Calls each function once at most, and ends when the ad has closed or couldn't be shown.
    virtual Routine ShowInterstitial(InterstitialStarted interstitialStarted,
                                     InterstitialCompleted interstitialCompleted) = 0;
};

struct IInterstitialRequirement {
    virtual ~IInterstitialRequirement() = default;
    virtual bool RequirementIsMet(const InterstitialProviderManagerData& data) const = 0;
};

struct IInterstitialPresenter {
    virtual ~IInterstitialPresenter() = default;
    virtual void Register(IInterstitialProvider& provider) = 0;  // twice is an error
    virtual bool IsInterstitialAvailable() const = 0;            // whatever the requirements say
    virtual bool IsInterstitialAvailableForProvider(std::string_view providerName) const = 0;
    virtual void RegisterRequirement(const IInterstitialRequirement& requirement) = 0;
    virtual void RequestInterstitial() = 0;
    virtual Routine ShowInterstitial() = 0;  // if all requirements are met
    virtual bool InterstitialRequirementsAreMet() const = 0;
    virtual Routine FetchAndShowInterstitial(int timeoutSeconds) = 0;
};

struct IInterstitialPresenterDataProvider {
    virtual ~IInterstitialPresenterDataProvider() = default;
    virtual int TotalInterstitialsShown() const = 0;  // since the game came to this device
};

// With the provider's name.
struct IInterstitialEvents {
    virtual ~IInterstitialEvents() = default;
    Event<const std::string&> OnInterstitialCompleted, OnInterstitialImpression,
        OnInterstitialFailed;
};
