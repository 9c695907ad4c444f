// Commands for collections.
#pragma once
#include "ICollectableItemsModel.h"

class Commands;
struct ICollectableItemsInventoryCommandHandler;

class CollectableItemsCommands {
public:
    // The commands keep using this object, the model and the inventory, so all of them must
    // outlive the commands.
    CollectableItemsCommands(Commands& commands, const ICollectableItemsModel& model,
                             ICollectableItemsInventoryCommandHandler& inventory);

private:
    void Print() const;

    Commands& commands_;
    const ICollectableItemsModel& model_;
};
