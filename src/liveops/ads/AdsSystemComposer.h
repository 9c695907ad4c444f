// Creates the parts that all ads share. The providers, which play the ads, register with the two
// presenters.
#pragma once
#include "AdConfigurationProvider.h"
#include "AdsAnalytics.h"
#include "InterstitialPresenter.h"
#include "InterstitialRequirements.h"
#include "InterstitialStorage.h"
#include "RewardedVideoCoolDowns.h"
#include "RewardedVideoPresenter.h"

// Members are built in the order they're declared here, whatever the order of the constructor's
// list. Each one must stay below those it uses while it's built, even where that mixes public and
// private parts.
class AdsSystemComposer {
public:
    AdsSystemComposer(IMusicControlProvider& musicControlProvider, IAnalytics& analytics,
                      IConfigGetter<AdConfigContainer>& configuration, IInstallTime& installTime,
                      IPayingUserProvider& payingUserProvider);

private:
    // Both analytics objects keep a reference to it, so it must be declared above them and is
    // destroyed after them.
    TransactionIdProvider transactionIds_;

public:
    AdConfigurationProvider adConfigurationProvider;

private:
    // Built from adConfigurationProvider, so it must stay below it.
    RewardedVideoCoolDowns coolDowns_{adConfigurationProvider};

public:
    RewardedVideoAnalytics rewardedVideoAnalytics;
    RewardedVideoPresenter rewardedVideoPresenter;

private:
    InterstitialStorage interstitialStorage_;
    InterstitialAnalytics interstitialAnalytics_;

public:
    InterstitialPresenter interstitialPresenter;

private:
    // The presenter only points to these four.
    FreeAdsPeriodFinishedRequirement freePeriodIsOver_;
    InterstitialCooldownRequirement cooldownIsOver_;
    IsUnderDailyInterstitialLimitRequirement isUnderLimit_;
    InterstitialNotPayingUserRequirement isNotPaying_;
};
