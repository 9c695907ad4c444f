#include "CollectionEventCommands.h"
#include "CollectionEventRewards.h"
#include "CollectionEventsSystem.h"
#include "LumoraCollectionEventsListener.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"
#include "persistence/settings/SettingsSections.h"

static void RegisterCollecting(Container& c) {
    c.AddClass<LumoraCollectionEventsListener, ILevelSessionEvents>(
         "LumoraCollectionEventsListener")
        .As<LumoraCollectionEventsListener, ICollectionEventsListener>();
    c.AddClass<CollectionEventsLevelRewardsModifiersAffectedItems, ICollectionEvents,
               ILevelRewardsModifiersAffectedItemsProviderRegistryWriter>(
        "CollectionEventsLevelRewardsModifiersAffectedItems");
    c.AddClass<RewardsCollectionModifierWithReminder, ILevelRewardsModifiersIsItemAffected,
               ILevelRewardsModifiersAmountModifier,
               ILevelRewardsModifiersAffectedItemsReminderWriter>(
         "RewardsCollectionModifierWithReminder")
        .As<RewardsCollectionModifierWithReminder>();
    c.AddClass<CollectionEventRewardsServices, ICollectionEvents, ICollectionEventsListener,
               RewardsCollectionModifierWithReminder, IVisualReminders, IVisualRewardFactory,
               IGameItemsDistributor, IGameItemAmountGetter, ILastVisualRewardRegistry>(
         "CollectionEventRewardsServices")
        .As<CollectionEventRewardsServices>();
    c.AddClass<CollectionEventRewards, CollectionEventRewardsServices, ILevelSessionEvents>(
         "CollectionEventRewards")
        .As<ICollectionEventRewards>();
}

void RegisterCollectionEvents(Container& c) {
    AddSection<CollectionEventsConfig>(c, "CollectionEvents");
    AddSettings<CollectionEventsPersistableState>(c, "collectionEvents", Table::Private);
    using System = CollectionEventsSystem;
    constexpr auto system = "CollectionEventsSystem";
    c.Add<System, IUserSettings, IConfigGetter<CollectionEventsConfig>, IMainProgressionModel,
          IViewStack, IAnalytics, ICollectionEventsAssetAvailability, IFeatureCalendar,
          ILevelSessionEvents, TutorialConditionRegistry>(system);
    c.Provides(system, &System::collectionEvents).As<ICollectionEvents>();
    RegisterCollecting(c);
    c.AddClass<CollectionEventCommands, Commands, CollectionEvents, LumoraCollectionEventsListener>(
        "CollectionEventCommands");
}

void RegisterCollectionEventClasses() { AddCollectionEventEvents(EventClasses::All()); }
