// The commands that developers use most.
#pragma once

class Commands;
struct IInventoryManager;
struct IUnlimitedItemsService;

struct DefaultCommandHandlers {
    DefaultCommandHandlers(Commands& commands, IInventoryManager& inventory,
                           IUnlimitedItemsService& unlimitedItems);
};
