/*
 * Wires the ad parts together and prepares full-screen ads for use. Both analytics objects get the
 * same transactionIds_. The body then loads the stored ad data and registers the four requirements
 * that ShowInterstitial checks.
 */
#include "AdsSystemComposer.h"

AdsSystemComposer::AdsSystemComposer(IMusicControlProvider& musicControlProvider,
                                     IAnalytics& analytics,
                                     IConfigGetter<AdConfigContainer>& configuration,
                                     IInstallTime& installTime,
                                     IPayingUserProvider& payingUserProvider)
    : adConfigurationProvider(configuration),
      rewardedVideoAnalytics(analytics, transactionIds_),
      rewardedVideoPresenter(musicControlProvider, coolDowns_, rewardedVideoAnalytics),
      interstitialAnalytics_(analytics, transactionIds_),
      interstitialPresenter(interstitialStorage_, interstitialAnalytics_),
      freePeriodIsOver_(adConfigurationProvider, installTime),
      cooldownIsOver_(adConfigurationProvider),
      isUnderLimit_(adConfigurationProvider),
      isNotPaying_(payingUserProvider) {
    // Has to run before the first check of the requirements, which read the loaded data.
    interstitialStorage_.Initialize();
    // The presenter keeps these addresses, so this object must stay where it is.
    for (const IInterstitialRequirement* const requirement :
         std::initializer_list<const IInterstitialRequirement*>{
             &freePeriodIsOver_, &cooldownIsOver_, &isUnderLimit_, &isNotPaying_})
        interstitialPresenter.RegisterRequirement(*requirement);
}
