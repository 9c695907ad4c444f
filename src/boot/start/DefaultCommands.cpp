#include "DefaultCommands.h"

#include "economy/items/IInventoryManager.h"
#include "economy/items/InventoryItems.h"
#include "economy/times/IUnlimitedItemsService.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

#include <stdexcept>

namespace {
std::vector<std::string> Amounts() { return {"1000", "10000", "100000", "1000000"}; }

std::vector<std::string> UnlimitedKeys() {
    std::vector<std::string> items = InventoryItems::All();
    std::erase_if(items, [](const std::string& item) { return !item.contains("Unlimited"); });
    return items;
}

void Give(Commands& commands, IInventoryManager& inventory, const std::string& itemType,
          int amount) {
    if (!inventory.GetMetaData(itemType) && !itemType.contains('.'))
        return commands.Fail(Format("There is no item \"{0}\"", itemType));
    try {
        inventory.Add(itemType, amount, "Console");
        PrintLine(Format("{0}: {1}", itemType, inventory.GetAmount(itemType)));
    } catch (const std::invalid_argument& refused) {
        commands.Fail(refused.what());
    }
}
}  // namespace

DefaultCommandHandlers::DefaultCommandHandlers(Commands& commands, IInventoryManager& inventory,
                                               IUnlimitedItemsService& unlimitedItems) {
    commands.Add("Inventory.Give", "Give inventory items",
                 {{"itemType", InventoryItems::All}, {"amount", Amounts}},
                 [&commands, &inventory](std::string itemType, int amount) {
                     Give(commands, inventory, itemType, amount);
                 });
    commands.Add("Inventory.Deplete", "removes all of specified inventory item",
                 {{"itemType", InventoryItems::All}}, [&inventory](std::string itemType) {
                     const int amount = inventory.GetAmount(itemType);
                     inventory.Consume(itemType, amount, "Console");
                     PrintLine(Format("{0}: {1} taken", itemType, amount));
                 });
    commands.Add("Inventory.DepleteUnlimitedItem", "Removes unlimited item",
                 {{"itemType", UnlimitedKeys}}, [&unlimitedItems](std::string itemType) {
                     const auto seconds = unlimitedItems.GetTimeLeft(itemType).Seconds();
                     unlimitedItems.Remove(itemType);
                     PrintLine(Format("{0}: {1} seconds taken", itemType, seconds));
                 });
}
