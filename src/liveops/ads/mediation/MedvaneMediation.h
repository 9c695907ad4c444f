// Everything that the game needs for ads from outside, put together.
#pragma once
#include "GameAdScreen.h"
#include "MedvaneAdEventsLogger.h"
#include "MedvaneAnalytics.h"
#include "MedvaneConfig.h"
#include "MedvaneProviders.h"
#include "boot/configuration/IConfigGetter.h"

class Commands;
struct IApplicationLifeCycleEvents;
struct IConstantsProvider;
struct IRewardedVideoPresenter;
struct ISharedViewControllersFactory;
struct ISpinnerViewController;
struct ISystemInfo;
struct ITrackingStatus;
struct IUserMessagingPlatform;

// The consent is the state at the time of the call. Later changes reach the service through
// MedvaneMediation's consentStored_.
void InitializeMedvane(IMedvaneService& service, const MedvaneData& data, bool consent);

// Starts the service once boot has completed. Also notifies it when the player's consent changes,
// and when the game is paused or resumed.
class MedvaneMediation {
public:
    // Only connects handlers, and makes no call to the service itself. The data is read at the end
    // of boot, so it must still exist then.
    MedvaneMediation(IApplicationLifeCycleEvents& lifeCycle, Event<bool>& pauseChanged,
                     IMedvaneService& service, const MedvaneData& data,
                     IUserMessagingPlatform& userMessagingPlatform);

private:
    const Connection bootCompleted_, pauseChanged_, consentStored_;
};

class MedvaneLoadingView : public ILoadingView {
public:
    explicit MedvaneLoadingView(ISharedViewControllersFactory& factory) : factory_(factory) {}
    void ShowLoadingView() override;
    void CloseLoadingView() override;

private:
    ISharedViewControllersFactory& factory_;
    // Also serves as the flag for whether the view is open, so it must be cleared on closing, or
    // the spinner could never be shown again.
    std::shared_ptr<ISpinnerViewController> spinnerViewController_;  // null if it isn't open
};

// The game's side of the mediation: the settings and a loading view.
struct MedvaneProviderSystem {
    MedvaneProviderSystem(const IConfigGetter<MedvaneConfig>& config, ISystemInfo& systemInfo,
                          const IConstantsProvider& constants,
                          ISharedViewControllersFactory& viewControllers);
    // MedvaneMediationSystem takes this by reference, and its handlers and videos go on reading
    // it, so it must outlive that system.
    MedvaneData medvaneData;
    MedvaneLoadingView loadingView;
};

// The ad library that ships with the game.
struct ShippedAdLibrary {
    explicit ShippedAdLibrary(IViewPresentation& viewPresentation);
    // Must stay above service, which is constructed with it.
    GameAdScreen screen;
    ServedAds service;
};

// Owns the parts that work with one service. Members are constructed from top to bottom and
// destroyed in reverse, and later ones use earlier ones, so their order matters.
class MedvaneMediationSystem {
public:
    MedvaneMediationSystem(IMusicControlProvider& musicControlProvider,
                           const MedvaneData& medvaneData,
                           const IAdAvailabilityProvider& adAvailabilityProvider,
                           IInterstitialPresenter& interstitialPresenter,
                           IRewardedVideoPresenter& rewardedVideoPresenter,
                           const ITrackingStatus& trackingStatus,
                           IApplicationLifeCycleEvents& lifeCycle, IAnalytics& analytics,
                           IExternalAnalytics& externalAnalytics, ILoadingView& loadingView,
                           IUserMessagingPlatform& userMessagingPlatform, IMedvaneService& service);

private:
    // Comes first because the providers, the senders and the logger all connect to it. It's
    // therefore also destroyed after them.
    MedvaneEvents events_;
    PersonalizedAdsConsentAnalyticsReporter consentReporter_;

public:
    // Needs consentReporter_ above it and is needed by both providers below. That's why public and
    // private members alternate here.
    PersonalizedAdsFormController personalizedAdsFormController;
    MedvaneRewardedVideoProvider rewardedVideoProvider;

private:
    MedvaneInterstitialProvider interstitialProvider_;
    AdImpressionRevenueEventSender revenueSender_;
    // Its position before the last two listeners does no harm, as it starts the service only on
    // BootCompleted.
    MedvaneMediation mediation_;
    MedvaneRewardedVideoEventsSender videoEventsSender_;
    MedvaneAdEventsLogger logger_;
};

// The constructor does all the work. The object has no state, so destroying it doesn't remove the
// command.
struct MedvaneCommands {
    MedvaneCommands(Commands& commands, IRewardedVideoPresenter& videos,
                    MedvaneRewardedVideoProvider& provider);
};
