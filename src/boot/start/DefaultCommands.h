// The commands that developers use most.
#pragma once

class Commands;
struct IInventoryManager;
struct IMainLevels;
struct IMainProgressionModelWriter;

struct DefaultCommandHandlers {
    DefaultCommandHandlers(Commands& commands, IInventoryManager& inventory,
                           IMainProgressionModelWriter& progression, const IMainLevels& levels);
};
