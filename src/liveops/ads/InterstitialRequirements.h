// The conditions for showing a full-screen ad.
#pragma once
#include "IInterstitialPresenter.h"

struct IAdConfigurationProvider;
struct IInstallTime;
struct IPayingUserProvider;

// Met once the time since the first install reaches minimumSecondsBeforeFirstAd. The stored ad
// data isn't used.
struct FreeAdsPeriodFinishedRequirement : IInterstitialRequirement {
    FreeAdsPeriodFinishedRequirement(const IAdConfigurationProvider& configuration,
                                     const IInstallTime& installTime)
        : configuration(configuration), installTime(installTime) {}
    bool RequirementIsMet(const InterstitialProviderManagerData& data) const override;

    // Both are held by reference and must outlive the requirement.
    const IAdConfigurationProvider& configuration;
    const IInstallTime& installTime;
};

// Met when minimumSecondsBetweenInterstitials have passed since the last completed ad. An ad that
// started but didn't report its completion doesn't restart the time.
struct InterstitialCooldownRequirement : IInterstitialRequirement {
    explicit InterstitialCooldownRequirement(const IAdConfigurationProvider& configuration)
        : configuration(configuration) {}
    bool RequirementIsMet(const InterstitialProviderManagerData& data) const override;

    const IAdConfigurationProvider& configuration;
};

// Met while fewer than dailyLimit ads have been completed today. Force-closed ads count as well if
// the provider reported their completion.
struct IsUnderDailyInterstitialLimitRequirement : IInterstitialRequirement {
    explicit IsUnderDailyInterstitialLimitRequirement(const IAdConfigurationProvider& configuration)
        : configuration(configuration) {}
    bool RequirementIsMet(const InterstitialProviderManagerData& data) const override;

    const IAdConfigurationProvider& configuration;
};

// Depends on the player alone, not on the configuration or the stored data.
struct InterstitialNotPayingUserRequirement : IInterstitialRequirement {
    explicit InterstitialNotPayingUserRequirement(const IPayingUserProvider& payingUser)
        : payingUser(payingUser) {}
    bool RequirementIsMet(const InterstitialProviderManagerData& data) const override;

    const IPayingUserProvider& payingUser;
};
