/*
 * Tells the container how to build the ad mediation and what each object needs. The game's system
 * supplies the settings data and the loading view, and the library supplies the ad service. The
 * mediation system takes these and publishes the consent form controller and the video provider,
 * which the settings button and the commands use. Event and component classes are registered by a
 * separate function that needs no container.
 */
#include "MedvaneMediation.h"
#include "SettingsViewPersonalizedAds.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"

void RegisterMedvaneMediation(Container& c) {
    AddSection<MedvaneConfig>(c, "MedvaneConfig");
    constexpr auto game = "MedvaneProviderSystemComposer", library = "MedvaneLibrary",
                   mediation = "MedvaneMediationSystemBuilder";
    c.Add<MedvaneProviderSystem, IConfigGetter<MedvaneConfig>, ISystemInfo, IConstantsProvider,
          ISharedViewControllersFactory>(game);
    c.Provides(game, &MedvaneProviderSystem::medvaneData);
    c.Provides(game, &MedvaneProviderSystem::loadingView).As<ILoadingView>();
    c.Add<ShippedAdLibrary, IViewPresentation>(library);
    c.Provides(library, &ShippedAdLibrary::service).As<IMedvaneService>();

    c.Add<MedvaneMediationSystem, IMusicControlProvider, MedvaneData, IAdAvailabilityProvider,
          IInterstitialPresenter, IRewardedVideoPresenter, ITrackingStatus,
          IApplicationLifeCycleEvents, IAnalytics, IExternalAnalytics, ILoadingView,
          IUserMessagingPlatform, IMedvaneService>(mediation);
    c.Provides(mediation, &MedvaneMediationSystem::personalizedAdsFormController)
        .As<IPersonalizedAdsFormController>();
    // Published under its own class, without As, because MedvaneCommands asks for
    // MedvaneRewardedVideoProvider itself.
    c.Provides(mediation, &MedvaneMediationSystem::rewardedVideoProvider);
    c.AddClass<SettingsViewPersonalizedAdsController, IPersonalizedAdsFormController>(
        "MedvanePersonalizedAdsSystemComposer");
    c.AddClass<MedvaneCommands, Commands, IRewardedVideoPresenter, MedvaneRewardedVideoProvider>(
        "MedvaneCommands");
}

void RegisterMedvaneMediationClasses() {
    AddMedvaneEvents(EventClasses::All());
    RegisterComponent<SettingsViewPersonalizedAds>("SettingsViewPersonalizedAds");
}
