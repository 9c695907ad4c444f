#include "InventoryEventDecorator.h"
#include "InventoryItem.h"
#include "InventoryItems.h"
#include "InventoryManager.h"
#include "InventoryService.h"
#include "persistence/settings/SettingsSections.h"

void RegisterInventory(Container& c) {
    InventoryItems::ProvidedBy(GetNonEmptyConstStringValues<InventoryItem>);
    AddSettings<Inventory::PersistableState>(c, "in", Table::Private);
    c.AddClass<InventoryService, IUserSettings, IUserSettingsGetter<Inventory::PersistableState>>(
         "InventorySystemBuilder")
        .As<IInventoryService>();
    c.AddClass<InventoryManager, IInventoryService>("InventoryManager").As<IInventoryManager>();
    c.AddClass<InventoryEventDecorator, IAnalytics, IInventoryManager>(
        "InventoryServiceBasicEventDecorator");
}
