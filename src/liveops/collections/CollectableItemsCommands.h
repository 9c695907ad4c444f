// Collections by command.
#pragma once
#include "ICollectableItemsModel.h"

class Commands;
struct ICollectableItemsInventoryCommandHandler;
struct ICollectableItemsNewItemGiver;
struct ICollectableItemsRewardGiver;

class CollectableItemsCommands {
public:
    CollectableItemsCommands(Commands& commands, const ICollectableItemsModel& model,
                             ICollectableItemsRewardGiver& rewardGiver,
                             ICollectableItemsNewItemGiver& newItemGiver,
                             ICollectableItemsInventoryCommandHandler& inventory);

private:
    void Print() const;
    void TakeReward(const std::string& id) const;
    void UseCard(const std::string& item) const;

    Commands& commands_;
    const ICollectableItemsModel& model_;
    ICollectableItemsRewardGiver& rewardGiver_;
    ICollectableItemsNewItemGiver& newItemGiver_;
};
