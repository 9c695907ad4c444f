// The commands that developers use most.
#pragma once

class Commands;
class LevelWithoutTutorialMap;
struct IEndOfContentLevels;
struct IEndOfContentLevelsPersistenceWriter;
struct IInventoryManager;
struct IMainProgressionModelWriter;
struct IUnlimitedItemsService;

struct DefaultCommandHandlers {
    DefaultCommandHandlers(Commands& commands, IInventoryManager& inventory,
                           IUnlimitedItemsService& unlimitedItems,
                           IMainProgressionModelWriter& progression,
                           IEndOfContentLevelsPersistenceWriter& persistence,
                           IEndOfContentLevels& levels, const LevelWithoutTutorialMap& map);
};
