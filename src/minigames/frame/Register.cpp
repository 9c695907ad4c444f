/*
 * Registers the services of the minigame frame with the container, and the minigame events with
 * EventClasses. In an AddClass call the first type is the class, any others are what its
 * constructor or its members take, in that order, and As names the type under which other classes
 * ask for it. The settings section supplies the stored state that the model reads.
 */
#include "IMinigameSelectView.h"
#include "MinigameAssets.h"
#include "MinigamePreloader.h"
#include "MinigameServices.h"
#include "MinigamesAnalytics.h"
#include "MinigamesConsoleCommands.h"
#include "MinigamesFrontendFlows.h"
#include "MinigamesModel.h"
#include "MinigamesRegistry.h"
#include "analytics/events/EventClasses.h"
#include "persistence/settings/SettingsSections.h"

void RegisterMinigameFrame(Container& c) {
    using State = MinigamesPersistableState;
    AddSettings<State>(c, "Minigames", Table::Private);
    c.AddClass<MinigamesModel, IUserSettings, IUserSettingsGetter<State>>("MinigamesModel")
        .As<IMinigamesModel>();
    c.AddClass<MinigamesRegistry>("MinigamesRegistry").As<IMinigamesRegistry>();
    c.AddClass<MinigamesAnalytics, IAnalytics>("MinigamesAnalyticsSystem").As<IMinigameAnalytics>();
    c.AddClass<AssetBundleMinigameAssetsLoader, IDownloadRequestFactory, IExistenceQuerier,
               IContentManifestTransition>("MinigamesAssetsSystem")
        .As<IMinigameAssetsLoader>();
    c.AddClass<MinigamePreloader>("MinigamePreloader").As<IMinigamePreloader>();
    // The console commands and MinigameServices both refer to this object, through which the
    // commands find the level in play.
    c.AddClass<MinigameInPlay>("MinigameInPlay").As<MinigameInPlay>();
    c.AddClass<MinigameServices, IMinigamesRegistry, IViewStack, IMinigamesCamera,
               IMinigameAnalytics, IEffectController, IMinigamesClientUIProvider,
               IMinigameAssetsLoader, MinigameInPlay>("MinigameServices")
        .As<MinigameServices>();

    using Services = MinigamesFrontend::Services;
    c.AddClass<Services, IViewStack, IMinigamesCamera, IMinigamesRegistry, IMinigamesModel,
               IMinigameAnalytics, ILevelRequirementHandler, IMinigamesClientUIProvider,
               IMinigamePreloader, IMinigamesFrontendAssetModel>("MinigamesFrontendServices")
        .As<Services>();
    c.AddClass<MinigamesFrontendFlowsFactory, Services>("MinigamesFrontendSystem")
        .As<IMinigamesFrontendFlowsFactory>();
    // Has no As, since its whole work is done in its constructor, which adds the commands.
    c.AddClass<MinigamesConsoleCommands, Commands, IMinigamesRegistry, IMinigamesModel,
               IMinigamePreloader, MinigameInPlay>("MinigamesConsoleCommands");
}

void RegisterMinigameEvents() { AddMinigameEvents(EventClasses::All()); }
