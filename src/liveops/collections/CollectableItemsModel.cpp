/*
 * Builds the collections from the database and answers questions about them from the inventory,
 * the saved state and the configuration. An earned item travels upwards: the inventory's event
 * reaches each CollectableItem, the matching one raises ItemUnlocked, its collection passes that
 * on, and the model raises it for its own listeners. What is collected, and what a collection
 * pays, is looked up on each call instead of being stored here.
 */
#include "CollectableItemsModel.h"

#include "level/next/IMainProgressionModel.h"
#include "persistence/settings/IUserSettings.h"

#include <algorithm>

CollectableItem::CollectableItem(GameItemId gameItemId,
                                 ICollectableItemsInventoryProvider& inventory)
    : gameItemId_(std::move(gameItemId)),
      inventory_(inventory),
      earned_(inventory.EarnedGameItem.Connect(
          [this](const CollectableItemsEarnedGameItemData& earned) {
              // Each item hears of everything that is earned, so it has to pick out its own id.
              // Further pieces of an unlocked item raise nothing.
              if (earned.Amount.id == gameItemId_ && !earned.WasAlreadyUnlocked)
                  ItemUnlocked.Raise(*this);
          })) {}

// ---------------------------------------------------------------- one collection
CollectableItemsCollection::CollectableItemsCollection(const CollectionDefinition& definition,
                                                       const CollectableItemsServices& services)
    : services_(services), id_(definition.id) {
    for (const ItemDefinition& one : definition.items) {
        // The addresses of the items are kept in all_ and in the items' own handlers. A deque
        // doesn't move its elements when it grows at the end, so they stay valid.
        CollectableItem& item = items_.emplace_back(one.gameItemId, services_.inventory);
        all_.push_back(&item);
        unlocked_.push_back(item.ItemUnlocked.Connect(
            [this](const ICollectableItem& unlocked) { ItemUnlocked.Raise(*this, unlocked); }));
    }
}

// Collections without an entry in the configuration have no reward, and are open from the start.
CollectableItemsCollectionConfig CollectableItemsCollection::Config() const {
    const auto config = services_.config.Get();
    const auto& all = config->CollectionConfig;
    const auto found = std::ranges::find(all, id_, &CollectableItemsCollectionConfig::Identifier);
    return found == all.end() ? CollectableItemsCollectionConfig() : *found;
}

bool CollectableItemsCollection::IsUnlocked() const {
    return services_.mainProgression.GetProgress() >= UnlockLevel();
}

// Counts different items, not pieces: five pieces of one item count as one.
int CollectableItemsCollection::GetAmountCollected() const {
    return int(std::ranges::count_if(all_, &ICollectableItem::Collected));
}

void CollectableItemsCollection::SetCollected() {
    services_.state.Get()->GetCollection(id_).Collected = true;
    services_.userSettings.SaveLocalSettings();
}

std::vector<const ICollectableItem*> CollectableItemsCollection::GetUncollectedItems() const {
    // Works on a copy, so all_ stays complete. The missing items keep the order of the database.
    std::vector<const ICollectableItem*> missing = all_;
    std::erase_if(missing, [](const ICollectableItem* item) { return item->Collected(); });
    return missing;
}

// ---------------------------------------------------------------- all of them
CollectableItemsModel::CollectableItemsModel(const CollectableItemsDefinitionDatabase& database,
                                             const CollectableItemsServices& services)
    : services_(services) {
    // The collections are built in place and stay there, because their handlers hold pointers to
    // them.
    for (const CollectionDefinition& definition : database.collections)
        unlocked_.push_back(
            collections_.emplace_back(definition, services_)
                .ItemUnlocked.Connect([this](const auto& collection, const auto& item) {
                    ItemUnlocked.Raise(collection, item);
                }));
}

std::vector<std::string> CollectableItemsModel::GetAllIds() const {
    std::vector<std::string> ids;
    for (const CollectableItemsCollection& one : collections_) ids.push_back(one.Id());
    return ids;
}

ICollectableItemsCollection* CollectableItemsModel::GetCollection(std::string_view id) const {
    const auto found = std::ranges::find(collections_, id, &CollectableItemsCollection::Id);
    return found == collections_.end() ? nullptr : &*found;
}

bool CollectableItemsModel::AnyCollectionHasRewardReady() const {
    // A complete collection stops counting once SetCollected has marked it.
    return std::ranges::any_of(
        collections_, [](const auto& one) { return one.IsCompleted() && !one.IsCollected(); });
}
