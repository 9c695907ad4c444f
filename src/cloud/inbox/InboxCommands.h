#pragma once

class Commands;
struct IInbox;
struct IInventoryManager;
struct ILivesManager;

struct InboxCommands {
    InboxCommands(Commands& commands, const IInbox& inbox, IInventoryManager& inventory,
                  const ILivesManager& lives);
};
