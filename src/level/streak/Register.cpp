#include "WinStreak.h"
#include "WinStreakCommands.h"
#include "WinStreakConsequence.h"
#include "WinStreakFlow.h"
#include "WinStreakInfoView.h"
#include "WinStreakProgressBar.h"
#include "WinStreakProgression.h"
#include "WinStreakRefillOffer.h"
#include "WinStreakRewardDelivery.h"
#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "boot/configuration/ConfigurationSections.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "economy/items/IInventoryManager.h"
#include "economy/shop/IShopViewFlowFactory.h"
#include "engine/node/component_classes.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/LevelSessionData.h"
#include "persistence/settings/SettingsSections.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/IViewStack.h"

static void RegisterWinStreakModel(Container& c) {
    using Config = IConfigGetter<WinStreakConfig>;
    AddSection<WinStreakConfig>(c, "WinStreakConfig");
    AddSettings<WinStreakPersistableState>(c, "winStreak", Table::Private);
    c.AddClass<WinStreakTierRewards, Config>("WinStreakTierRewards").As<WinStreakTierRewards>();
    c.AddClass<WinStreakAvailability, IMainProgressionModel, Config>("WinStreakAvailability")
        .As<IWinStreakAvailability>();
    c.AddClass<WinStreak, Config, WinStreakTierRewards, IWinStreakAvailability, IUserSettings>(
         "WinStreakSystem")
        .As<IWinStreak>();
    c.AddClass<WinStreakRefill, IWinStreak, IInventoryManager, Config>("WinStreakRefill")
        .As<IWinStreakRefill>();
    c.AddClass<WinStreakAnalytics, ILevelSessionIdReader, IMainProgressionModel, IWinStreak,
               IAnalytics>("WinStreakAnalytics")
        .As<WinStreakAnalytics>();
    c.AddClass<ComponentInjector<IInjectWinStreak, IWinStreak, IWinStreakAvailability>, IWinStreak,
               IWinStreakAvailability>("WinStreakComponentLifecycleHandler");
}

void RegisterWinStreak(Container& c) {
    RegisterWinStreakModel(c);
    c.AddClass<WinStreakFlowFactory, IWinStreak>("WinStreakFlowSystem").As<IWinStreakFlowFactory>();
    c.AddClass<WinStreakProgression, IWinStreak, WinStreakAnalytics>("WinStreakProgression")
        .As<IWinStreakProgression>();
    c.AddClass<WinStreakConsequence, IWinStreak, ILevelSessionEvents, IConsequenceRegistry>(
        "WinStreakConsequence");
    c.AddClass<WinStreakInfoViewControllerFactory, IWinStreak, IViewPresentation>(
         "WinStreakInfoViewControllerFactory")
        .As<IWinStreakInfoViewControllerFactory>();
    c.AddClass<WinStreakInfoViewFlow, IWinStreakAvailability, IWinStreak,
               IWinStreakInfoViewControllerFactory, IViewStack, IUserSettings>(
         "WinStreakInfoViewFlow")
        .As<WinStreakInfoViewFlow>();
    c.AddClass<LevelCompletedFlowPopups, WinStreakInfoViewFlow>("LevelCompletedFlowPopups")
        .As<ILevelCompletedFlowPopups>();
    c.AddClass<ComponentInjector<IInjectWinStreakInfo, IWinStreakInfoViewControllerFactory>,
               IWinStreakInfoViewControllerFactory>("WinStreakInfoButtonLifeCycleHandler");
    c.AddClass<ComponentInjector<IInjectWinStreakIntroduction, WinStreakInfoViewFlow>,
               WinStreakInfoViewFlow>("WinStreakIntroductionLifeCycleHandler");
    c.AddClass<WinStreakRefillServices, IWinStreak, IWinStreakAvailability, IWinStreakRefill,
               IShopViewFlowFactory>("WinStreakRefillServices")
        .As<WinStreakRefillServices>();
    c.AddClass<ComponentInjector<IInjectWinStreakRefill, WinStreakRefillServices>,
               WinStreakRefillServices>("WinStreakRefillLifeCycleHandler");
    c.AddClass<WinStreakCommands, Commands, IWinStreak, IWinStreakAvailability>(
        "WinStreakCommands");
}

void RegisterWinStreakClasses() {
    AddWinStreakEvents(EventClasses::All());
    RegisterComponent<WinStreakFailConsequence>("WinStreakFailConsequence");
    RegisterComponent<WinStreakInfoButton>("WinStreakInfoButton");
    RegisterComponent<WinStreakInfoView>("WinStreakInfoView");
    RegisterComponent<WinStreakIntroduction>("WinStreakIntroduction");
    RegisterComponent<WinStreakProgressBar>("WinStreakProgressBar");
    RegisterComponent<WinStreakProgressBarPreGame>("WinStreakProgressBarPreGame");
    RegisterComponent<WinStreakRefillOffer>("WinStreakRefillOffer");
    RegisterComponent<WinStreakRefillWidget>("WinStreakRefillWidget");
    RegisterComponent<WinStreakRewardDelivery>("WinStreakRewardDelivery");
}
