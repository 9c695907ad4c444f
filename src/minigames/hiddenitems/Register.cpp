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
    c.Gives(name, &System::activator).As<IFindHiddenItemsActivator>();
    c.Gives(name, &System::hiddenItemsEvents);
    c.Gives(name, &System::hiddenItemsAnalytics);
    c.Gives(name, &System::progression).As<IFindHiddenItemsProgression>();
    c.Gives(name, &System::rewards).As<IFindHiddenItemsRewards>();
    c.Gives(name, &System::play);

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
