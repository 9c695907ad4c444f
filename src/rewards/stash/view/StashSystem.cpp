#include "StashSystem.h"

#include "AssetModel.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

StashSystem::StashSystem(const StashModelServices& models, const StashFlowServices& services)
    : collections_(models.collectableItemsModel, AssetModel::GetStashVisualsDatabase(),
                   models.collectableItemsRewardGiver, models.itemCollection),
      items_(models.itemCollection, models.items, models.availableItems),
      wildCards_(collections_, models.config),
      controllers_(services, collections_, wildCards_),
      button_(controllers_, services, models.collectableItemsModel, models.inventoryProvider,
              models.collectableItemsRewardGiver, models.userSettings) {
    models.commands.Add(
        "Stash.Print",
        "Prints what the stash shows: the cards of all collections, the items that a wild card can "
        "bring, and how many copies of each owned item aren't in use",
        [this] { Print(); });
}

void StashSystem::Print() const {
    for (const auto& one : collections_.GetCollections())
        for (const PresentableCollectableItem& item : one.GetItems())
            PrintLine(Format("card {0} {1} {2}", one.stashCollectionData.collectionId,
                             item.customizationItem->id, item.stashCollectionItemData->category));
    for (const auto& one : wildCards_.GetCollections())
        for (const ICollectableItem* const item : one.GetUncollectedItems())
            PrintLine(Format("offered {0} {1}", one.StashCollectionData().collectionId,
                             item->GetGameItemId().item));
    for (const auto& [item, amount] : items_.GetCustomizationItems())
        PrintLine(Format("owned {0} {1}", item.id, amount));
}
