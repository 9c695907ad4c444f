#include "SpecialEpisodesAssets.h"
#include "SpecialEpisodesClientSystem.h"
#include "SpecialEpisodesViews.h"
#include "SpecialEpisodesWidgets.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "engine/node/component_classes.h"

struct IAutomaticAssetBundlesAccessRepository;
struct IBackgroundTaskRunner;

template <class Widget, class Service>
static void AddWidgetHandler(Container& c, std::string_view name) {
    c.AddClass<ComponentInjector<Widget, Service>, Service>(name);
}

static void RegisterWidgets(Container& c) {
    AddWidgetHandler<SpecialEpisodesEventsWidget, ISpecialEpisodes>(
        c, "SpecialEpisodesEventsWidgetHandler");
    AddWidgetHandler<SpecialEpisodesSwitcherWidget, ISpecialEpisodesSwitcher>(
        c, "SpecialEpisodesSwitcherWidgetHandler");
    AddWidgetHandler<SpecialEpisodesBackButtonWidget, ISpecialEpisodesSwitcher>(
        c, "SpecialEpisodesBackButtonWidgetHandler");
    AddWidgetHandler<SpecialEpisodesCurrencyEventsWidget, ISpecialEpisodesCurrencyGiver>(
        c, "SpecialEpisodesCurrencyEventsWidgetHandler");
    AddWidgetHandler<SpecialEpisodesAssetInstantiator, SpecialEpisodesClientAssets>(
        c, "SpecialEpisodesAssetInstantiatorHandler");
}

void RegisterSpecialEpisodesViews(Container& c) {
    c.AddClass<SpecialEpisodesClientAssets, FeatureAssetsServices,
               IAutomaticAssetBundlesAccessRepository, IBackgroundTaskRunner>(
         "SpecialEpisodesIntegrationsSystem")
        .As<SpecialEpisodesClientAssets, ISpecialEpisodesClientAssets>();
    c.AddClass<SpecialEpisodesFlowServices, ISpecialEpisodes, ISpecialEpisodesSwitcher,
               ISpecialEpisodesPersistedState, ISpecialEpisodesDownloadStarter,
               SpecialEpisodesClientAssets, IEpisodesDownloader, IEpisodeModel, IViewPresentation,
               IVisualRewardFactory, IRewardFlowFactory>("SpecialEpisodesFlowServices")
        .As<SpecialEpisodesFlowServices>();
    c.AddClass<SpecialEpisodesClientServices, IPlacementRunnableRegistry, IDeepLinkHandlersRegistry,
               IFeatureSideButtonsRegistry, IFeatureSideButtonsRefresher, IFlowStack, ITaskEvents,
               IGameItemVisualsFactoryRegistry,
               ILevelRewardsModifiersAffectedItemsProviderRegistryWriter, IVisualReminders,
               ISpecialCurrency, ILevelSessionEvents>("SpecialEpisodesClientServices")
        .As<SpecialEpisodesClientServices>();
    c.AddClass<SpecialEpisodesClientSystem, SpecialEpisodesFlowServices,
               SpecialEpisodesClientServices>("SpecialEpisodesClientSystem");
    RegisterWidgets(c);
}

void RegisterSpecialEpisodesViewClasses() {
    RegisterComponent<SpecialEpisodesAssetInstantiator>("SpecialEpisodesAssetInstantiator");
    RegisterComponent<SpecialEpisodesBackButtonWidget>("SpecialEpisodesBackButtonWidget");
    RegisterComponent<SpecialEpisodesCurrencyEventsWidget>("SpecialEpisodesCurrencyEventsWidget");
    RegisterComponent<SpecialEpisodesDownloadingView>("SpecialEpisodesDownloadingView");
    RegisterComponent<SpecialEpisodesEventsWidget>("SpecialEpisodesEventsWidget");
    RegisterComponent<SpecialEpisodesFeatureSideButtonInstance>(
        "SpecialEpisodesFeatureSideButtonInstance");
    RegisterComponent<SpecialEpisodesIntroView>("SpecialEpisodesIntroView");
    RegisterComponent<SpecialEpisodesSwitcherWidget>("SpecialEpisodesSwitcherWidget");
}
