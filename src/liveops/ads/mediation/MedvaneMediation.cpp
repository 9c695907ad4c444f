/*
 * Puts the mediation together and connects it to the game. MedvaneProviderSystem gathers the
 * settings, and MedvaneMediationSystem builds the event source, the providers and the analytics
 * senders around one service, then registers the providers with the presenters. The service itself
 * starts later, when MedvaneMediation hears that boot has completed. From construction on, changes
 * of consent and pauses are passed on to it as well.
 */
#include "MedvaneMediation.h"

#include "boot/constants/IConstantsProvider.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "engine/host/host.h"
#include "engine/web/game_service.h"
#include "foundation/console/commands.h"
#include "liveops/ads/IRewardedVideoPresenter.h"
#include "liveops/privacy/messaging/IUserMessagingPlatform.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"
#include "persistence/device/ISystemInfo.h"
#include "ui/languages/L.h"

// ---------------------------------------------------------------- starting the service
// Init comes last, because the service needs its settings by then.
void InitializeMedvane(IMedvaneService& service, const MedvaneData& data, bool consent) {
    // In Auto mode nothing is set here, so the service keeps its own default.
    if (data.rewardedVideoLoadMode == RewardedVideoLoadMode::Manual)
        service.SetManualLoadRewardedVideo(true);
    service.SetConsent(consent);
    service.SetUserId(data.userId);
    service.SetMetaData("Medvane_Coppa", "true");
    // Without parameters, no segment is set at all, rather than an empty one.
    if (!data.segmentCustomParameters.empty()) service.SetSegment(data.segmentCustomParameters);
    service.Init(data.appKey);
}

// Partial consent counts as none: if the player has refused a single purpose, the service is told
// false.
static bool HasFullConsent(const IUserMessagingPlatform& platform) {
    return platform.GetUserConsent().PurposesConsent.AllPurposesConsented();
}

// The handlers hold references to service, data and platform, so these must exist for as long as
// the connections do.
MedvaneMediation::MedvaneMediation(IApplicationLifeCycleEvents& lifeCycle,
                                   Event<bool>& pauseChanged, IMedvaneService& service,
                                   const MedvaneData& data, IUserMessagingPlatform& platform)
    : bootCompleted_(lifeCycle.BootCompleted.Connect([&service, &data, &platform] {
          // Reads the consent when boot completes, not when this object is constructed, so an
          // answer given during boot is included.
          InitializeMedvane(service, data, HasFullConsent(platform));
      })),
      pauseChanged_(pauseChanged.Connect(
          [&service](bool isPaused) { service.OnApplicationPause(isPaused); })),
      consentStored_(platform.ConsentStored.Connect(
          [&service, &platform] { service.SetConsent(HasFullConsent(platform)); })) {}

// ---------------------------------------------------------------- what the game provides
void MedvaneLoadingView::ShowLoadingView() {
    // A second call while the spinner is open changes nothing, so one CloseLoadingView is enough
    // however often it was shown.
    if (spinnerViewController_) return;
    spinnerViewController_ = factory_.CreateSpinnerViewController();
    spinnerViewController_->ShowView(L::Get("Please wait"));
}

void MedvaneLoadingView::CloseLoadingView() {
    // Clears the member before closing the view. If closing leads to another call of this method,
    // that call finds null and does nothing.
    if (const auto open = std::exchange(spinnerViewController_, nullptr)) open->CloseView();
}

// Load mode and placement names are copied from the configuration once, so later changes to it
// don't reach medvaneData. If the constant is missing, the app key is empty. Fields not named here
// keep their defaults, such as "Default" for the interstitial placement.
MedvaneProviderSystem::MedvaneProviderSystem(const IConfigGetter<MedvaneConfig>& config,
                                             ISystemInfo& systemInfo,
                                             const IConstantsProvider& constants,
                                             ISharedViewControllersFactory& viewControllers)
    : medvaneData{.appKey = constants.FindConstantValue("MEDVANE_APP_KEY").value_or(""),
                  .userId = systemInfo.GetDeviceId(),
                  .rewardedVideoLoadMode = config.Get()->loadMode,
                  .placementNamesByAdGroupContext = config.Get()->PlacementNames()},
      loadingView(viewControllers) {}

// The service is given the screen, so screen must be constructed first. The order of the members
// in the struct ensures this, not the order of this list.
ShippedAdLibrary::ShippedAdLibrary(IViewPresentation& viewPresentation)
    : screen(viewPresentation),
      service(screen, gameService.Complete("service:/ads"), Host::Current().FrameEnded) {}

// ---------------------------------------------------------------- the whole system
MedvaneMediationSystem::MedvaneMediationSystem(
    IMusicControlProvider& musicControlProvider, const MedvaneData& medvaneData,
    const IAdAvailabilityProvider& adAvailabilityProvider,
    IInterstitialPresenter& interstitialPresenter, IRewardedVideoPresenter& rewardedVideoPresenter,
    const ITrackingStatus& trackingStatus, IApplicationLifeCycleEvents& lifeCycle,
    IAnalytics& analytics, IExternalAnalytics& externalAnalytics, ILoadingView& loadingView,
    IUserMessagingPlatform& userMessagingPlatform, IMedvaneService& service)
    : events_(service),
      consentReporter_(analytics),
      personalizedAdsFormController(userMessagingPlatform, loadingView, trackingStatus,
                                    consentReporter_),
      rewardedVideoProvider({service, events_, medvaneData, adAvailabilityProvider,
                             musicControlProvider, personalizedAdsFormController}),
      interstitialProvider_({service, events_, medvaneData, adAvailabilityProvider,
                             musicControlProvider, personalizedAdsFormController}),
      revenueSender_(events_, analytics, externalAnalytics),
      mediation_(lifeCycle, Host::Current().PauseChanged, service, medvaneData,
                 userMessagingPlatform),
      videoEventsSender_(events_, analytics),
      logger_(events_) {
    // Registers the providers only now that all members are constructed, so a presenter can't
    // reach a system that is half built.
    rewardedVideoPresenter.RegisterRewardedVideoProvider(rewardedVideoProvider);
    interstitialPresenter.Register(interstitialProvider_);
}

// Runs over several frames and keeps plain pointers, so both objects must exist until it ends.
static Routine PrepareVideos(IRewardedVideoPresenter* videos,
                             MedvaneRewardedVideoProvider* provider) {
    // Comes before the general request because it also resets the throttle, which a plain
    // RequestVideo respects.
    provider->RequestVideoNow();
    // Asks through the presenter for the other providers' videos. The loop below waits for this
    // provider alone.
    videos->RequestVideo();
    while (provider->IsPreparingVideo()) co_yield NextStep;
}

MedvaneCommands::MedvaneCommands(Commands& commands, IRewardedVideoPresenter& videos,
                                 MedvaneRewardedVideoProvider& provider) {
    // The command keeps references to both objects, so they must exist for as long as it can be
    // run.
    commands.Add("Ads.Prepare", "Requests a video from all providers now, and waits for it",
                 [&videos, &provider] { return PrepareVideos(&videos, &provider); });
}
