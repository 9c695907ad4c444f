#include "FindHiddenItemsLevelRewardGiver.h"
#include "FindHiddenItemsSystem.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/content_check.h"

void RegisterFindHiddenItems(Container& c) {
    AddSection<FindHiddenItemsConfig>(c, "FindHiddenItems");
    c.AddClass<HiddenItemsPlayServices, IVisualRewardFactory, IGameItemsDistributor,
               IInventoryService, IUserSettings, IFeatureEvents>("HiddenItemsPlayServices");

    constexpr auto name = "FindHiddenItemsSystem";
    using System = FindHiddenItemsSystem;
    c.Add<System, IFeatureManager, IMainProgressionModel, IConfigGetter<FindHiddenItemsConfig>,
          HiddenItemsPlayServices, IAccount, IFindHiddenItemsContent, IAnalytics>(name);
    c.Provides(name, &System::activator).As<IFindHiddenItemsActivator>();
    c.Provides(name, &System::hiddenItemsEvents);
    c.Provides(name, &System::hiddenItemsAnalytics);
    c.Provides(name, &System::progression).As<IFindHiddenItemsProgression>();
    c.Provides(name, &System::rewards).As<IFindHiddenItemsRewards>();
    c.Provides(name, &System::play);

    c.AddClass<FindHiddenItemsPreviewQuery, IMainProgressionModel,
               IConfigGetter<FindHiddenItemsConfig>>("FindHiddenItemsPreviewQuery");
    c.AddClass<FindHiddenItemsLevelRewardGiver, ILevelSessionBasicEvents, ILevelSessionEvents,
               IFindHiddenItemsProgression, IFindHiddenItemsActivator, IInventoryService,
               ILevelRewardsModifiersMultiplierForCurrentAttempt, HiddenItemsAnalytics>(
         "FindHiddenItemsLevelRewardGiver")
        .As<IFindHiddenItemsLevelRewardGiver>();
    c.AddClass<FindHiddenItemsLevelRewardsAffectedItemsProvider, IFindHiddenItemsActivator,
               IFindHiddenItemsProgression,
               ILevelRewardsModifiersAffectedItemsProviderRegistryWriter>(
        "FindHiddenItemsLevelRewardsAffectedItemsProvider");
}

void RegisterFindHiddenItemsEvents() {
    AddHiddenItemsEvents(EventClasses::All());
    RegisterData<FindHiddenItemsCompositionDatabase>(FindHiddenItemsCompositionDatabase::path);
}
