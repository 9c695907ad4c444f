// The collections and their items, in the order of the database. Changes to the configuration take
// effect at once.
#pragma once
#include "CollectableItemsConfig.h"
#include "CollectableItemsDefinitionDatabase.h"
#include "CollectableItemsPersistableState.h"
#include "ICollectableItemsInventoryProvider.h"
#include "ICollectableItemsModel.h"
#include "boot/configuration/IConfigGetter.h"
#include "persistence/settings/IUserSettingsGetter.h"

#include <deque>

struct IMainProgressionModel;
struct IUserSettings;

// Bundles references to what the model, its collections and the givers work with. A copy refers to
// the same objects, so each class can keep its own copy, but the objects must outlive them all.
struct CollectableItemsServices {
    IUserSettings& userSettings;
    // The getter is const, but the state that it returns can be changed, and SetCollected does so.
    const IUserSettingsGetter<CollectableItemsPersistableState>& state;
    const IConfigGetter<CollectableItemsConfig>& config;
    ICollectableItemsInventoryProvider& inventory;
    const IMainProgressionModel& mainProgression;
};

class CollectableItem final : public ICollectableItem {
public:
    CollectableItem(GameItemId gameItemId, ICollectableItemsInventoryProvider& inventory);

    bool Collected() const override { return inventory_.HasUnlockedItem(gameItemId_); }
    int Amount() const override { return inventory_.AvailableItems(gameItemId_); }
    const GameItemId& GetGameItemId() const override { return gameItemId_; }

private:
    const GameItemId gameItemId_;
    const ICollectableItemsInventoryProvider& inventory_;
    // Declared last, so it's destroyed before the id that its handler reads.
    const Connection earned_;
};

class CollectableItemsCollection final : public ICollectableItemsCollection {
public:
    CollectableItemsCollection(const CollectionDefinition& definition,
                               const CollectableItemsServices& services);

    // Passes on the events of the items, with this collection added, so that a listener knows
    // where the item belongs.
    Event<const ICollectableItemsCollection&, const ICollectableItem&> ItemUnlocked;

    const std::string& Id() const override { return id_; }
    const std::vector<const ICollectableItem*>& Items() const override { return all_; }
    // Config() returns a copy, so this has to return by value too. A reference into that copy
    // would dangle.
    GameItemsPackage Rewards() const override { return Config().Rewards; }
    int TotalItems() const override { return int(all_.size()); }
    int UnlockLevel() const override { return Config().UnlockLevel; }
    bool IsUnlocked() const override;
    int GetAmountCollected() const override;
    // A collection without items counts as complete, since 0 >= 0.
    bool IsCompleted() const override { return GetAmountCollected() >= TotalItems(); }
    void SetCollected() override;
    bool IsCollected() const override {
        return services_.state.Get()->GetCollection(id_).Collected;
    }
    std::vector<const ICollectableItem*> GetUncollectedItems() const override;

private:
    CollectableItemsCollectionConfig Config() const;

    const CollectableItemsServices services_;
    const std::string id_;
    // Owns the items. The pointers in all_ lead here, in the same order.
    std::deque<CollectableItem> items_;
    std::vector<const ICollectableItem*> all_;
    // Destroyed before items_, whose events these connections belong to.
    std::vector<Connection> unlocked_;
};

class CollectableItemsModel final : public ICollectableItemsModel {
public:
    CollectableItemsModel(const CollectableItemsDefinitionDatabase& database,
                          const CollectableItemsServices& services);

    std::vector<std::string> GetAllIds() const override;
    // Null for an unknown id.
    ICollectableItemsCollection* GetCollection(std::string_view id) const override;
    int ConvertedItemPoints() const override { return services_.state.Get()->ConvertedItemPoints; }
    // If this is 0, points are never turned into cards.
    int ConvertedItemPointsNeededForUniqueCard() const override {
        return services_.config.Get()->ConvertedItemPointsNeededForNewCardPoint;
    }
    int NewItemPoints() const override { return services_.state.Get()->NewItemPoints; }
    bool AnyCollectionHasRewardReady() const override;

private:
    const CollectableItemsServices services_;
    // Mutable, so that the const GetCollection can return a collection on which SetCollected may
    // be called.
    mutable std::deque<CollectableItemsCollection> collections_;
    std::vector<Connection> unlocked_;
};
