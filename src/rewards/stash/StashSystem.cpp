#include "StashSystem.h"

#include "engine/node/templates.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

static StashVisualsDatabase ReadVisuals() {
    const auto* const written =
        Templates::Current().FindData<StashVisualsDatabase>(StashVisualsDatabase::path);
    return written ? *written : StashVisualsDatabase();
}

StashSystem::StashSystem(ICollectableItemsModel& collectableItemsModel,
                         ICollectableItemsRewardGiver& collectableItemsRewardGiver,
                         const ICustomizationItemCollection& itemCollection,
                         const ICustomizationItemsModel& items,
                         const IAvailableCustomizationItemModel& availableItems,
                         const IConfigGetter<StashConfig>& config, Commands& commands)
    : visuals_(ReadVisuals()),
      collections_(collectableItemsModel, visuals_, collectableItemsRewardGiver, itemCollection),
      items_(itemCollection, items, availableItems),
      wildCards_(collections_, config) {
    commands.Add("Stash.Print",
                 "What the stash shows: cards of collections, what a wild card can bring, and the "
                 "copies of owned things that are free to use",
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
