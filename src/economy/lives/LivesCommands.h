#pragma once

class Commands;
struct IInventoryService;
struct ILivesManager;
struct ILivesTimer;

struct LivesCommands {
    LivesCommands(Commands& commands, IInventoryService& inventory, const ILivesManager& lives,
                  const ILivesTimer& timer);
};
