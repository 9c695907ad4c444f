/*
 * Decides whether a full-screen ad may be shown now, each class testing one condition. The limits
 * are read from the active configuration on every check. The time of the last ad and today's count
 * come from the data the presenter passes in.
 */
#include "InterstitialRequirements.h"

#include "AdConfigurationProvider.h"
#include "IPayingUserProvider.h"
#include "InterstitialStorage.h"
#include "StoredAdTime.h"
#include "persistence/store/IInstallTime.h"

static const InterstitialConfiguration& SettingsOf(const IAdConfigurationProvider& configuration) {
    return configuration.ActiveConfiguration().interstitialConfiguration;
}

bool FreeAdsPeriodFinishedRequirement::RequirementIsMet(
    const InterstitialProviderManagerData&) const {
    return installTime.GetSecondsSinceFirstInstall() >=
           SettingsOf(configuration).minimumSecondsBeforeFirstAd;
}

bool InterstitialCooldownRequirement::RequirementIsMet(
    const InterstitialProviderManagerData& data) const {
    // Exactly the minimum is enough: if it's 60 seconds, 59.9 fails and 60 passes.
    return (DateTime::UtcNow() - data.lastInterstitialShown).TotalSeconds() >=
           SettingsOf(configuration).minimumSecondsBetweenInterstitials;
}

bool IsUnderDailyInterstitialLimitRequirement::RequirementIsMet(
    const InterstitialProviderManagerData& data) const {
    const int limit = SettingsOf(configuration).dailyLimit;
    // A limit below 1 turns the ads off. The count can still be from an earlier day, as it's reset
    // only on loading or when an ad is counted, so it matters only if the last ad was today. With
    // a limit of 3 and a count of 3, no more ads are allowed today, but one is tomorrow.
    return limit >= 1 &&
           (!StoredAdTime::IsSameDay(data.lastInterstitialShown, DateTime::UtcNow()) ||
            data.interstitialsShownToday < limit);
}

bool InterstitialNotPayingUserRequirement::RequirementIsMet(
    const InterstitialProviderManagerData&) const {
    return !payingUser.IsPayingUser();
}
