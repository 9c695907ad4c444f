#include "CommonPresents.h"
#include "GiveStoryCurrencyAction.h"
#include "InventoryAnalyticsDataProvider.h"
#include "InventoryEventDecorator.h"
#include "InventoryEvents.h"
#include "InventoryGameItems.h"
#include "InventoryItem.h"
#include "InventoryItems.h"
#include "InventoryManager.h"
#include "InventoryService.h"
#include "ItemCommands.h"
#include "analytics/events/EventClasses.h"
#include "analytics/events/IExternalAnalytics.h"
#include "analytics/pipeline/AnalyticsContextProvider.h"
#include "cloud/accounts/IAccount.h"
#include "engine/node/content_check.h"
#include "level/next/IMainLevels.h"
#include "persistence/settings/SettingsSections.h"
#include "story/actions/ActionRegistration.h"

static void RegisterGameItems(Container& c) {
    c.AddClass<InventoryGameItems, IInventoryService, IGameItemConsumerRegistry,
               IGameItemAmountGetterRegistry, IGameItemInfoProviderRegistry>(
        "ClientInventorySystemBuilder");
    c.AddClass<Inventory::CommonPresentNotes, IGameItemsDistributor, IUserSettings>(
        "CommonPresentNotes");
    c.AddClass<ItemCommands, Commands, IGameItemsDistributor, IGameItemInfoProviderRegistry,
               IGameItemAmountGetter, IUnlimitedItems>("ItemCommands");
}

void RegisterInventory(Container& c) {
    InventoryItems::AddProvider(GetNonEmptyConstStringValues<InventoryItem>);
    using Items = Inventory::PersistableState;
    AddSettings<Items>(c, "in", Table::Private);
    c.AddClass<InventoryAnalyticsDataProvider, IAnalyticsContextProvider, IFlowStack, IMainLevels,
               IAccount, IUserSettingsGetter<Items>>("InventoryAnalyticsDataProvider")
        .As<IAnalyticsDataProvider>();
    c.AddClass<InventoryAnalyticsReporter, IAnalytics, IExternalAnalytics, IAnalyticsDataProvider>(
         "InventoryAnalyticsReporter")
        .As<InventoryAnalyticsReporter>();
    c.AddClass<InventoryService, IUserSettings, IUserSettingsGetter<Items>,
               InventoryAnalyticsReporter>("InventorySystemBuilder")
        .As<IInventoryService>();
    c.AddClass<InventoryManager, IInventoryService>("InventoryManager").As<IInventoryManager>();
    c.AddClass<InventoryEventDecorator, IAnalytics, IInventoryManager>(
        "InventoryServiceBasicEventDecorator");
    RegisterGameItems(c);
}

void RegisterInventoryClasses() {
    AddSceneAction<GiveStoryCurrencyActionLogic, IInventoryService>("GiveStoryCurrencyActionData");
    AddInventoryEvents(EventClasses::All());
    RegisterData<InventoryItemsDefinitions>(InventoryItemsDefinitions::path);
}
