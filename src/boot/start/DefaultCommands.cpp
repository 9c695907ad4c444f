#include "DefaultCommands.h"

#include "economy/IInventoryManager.h"
#include "economy/InventoryItem.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "level/session/IMainProgressionModel.h"

namespace {
std::vector<std::string> Amounts() { return {"1000", "10000", "100000", "1000000"}; }
}  // namespace

DefaultCommandHandlers::DefaultCommandHandlers(Commands& commands, IInventoryManager& inventory,
                                               IMainProgressionModelWriter& progression) {
    commands.Add("Inventory.Give", "Give inventory items",
                 {{"itemType", GetNonEmptyConstStringValues<InventoryItem>}, {"amount", Amounts}},
                 [&inventory](std::string itemType, int amount) {
                     inventory.Add(itemType, amount, "Console");
                     PrintLine(Format("{0}: {1}", itemType, inventory.GetAmount(itemType)));
                 });
    commands.Add("Inventory.Deplete", "removes all of specified inventory item",
                 {{"itemType", GetNonEmptyConstStringValues<InventoryItem>}},
                 [&inventory](std::string itemType) {
                     const int amount = inventory.GetAmount(itemType);
                     inventory.Consume(itemType, amount, "Console");
                     PrintLine(Format("{0}: {1} taken", itemType, amount));
                 });
    commands.Add("Level", "Goto level number", {{"levelNumber"}},
                 [&commands, &progression](int levelNumber) {
                     if (levelNumber < 1) return commands.Fail("Levels are counted from 1");
                     progression.SetProgress(levelNumber - 1);
                     PrintLine(Format("Level {0} is next", levelNumber));
                 });
}
