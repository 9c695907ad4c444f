// Data for the screens of the stash. It stores nothing: every call reads the current state of the
// collections and the player's items.
#pragma once
#include "StashVisualsDatabase.h"
#include "boot/configuration/IConfigGetter.h"
#include "liveops/collections/ICollectableItemsModel.h"

struct IAvailableCustomizationItemModel;
struct ICollectableItemsRewardGiver;
struct ICustomizationItemCollection;
struct ICustomizationItemsModel;

// ---------------------------------------------------------------- collections
struct PresentableCollectableItemsCollection {
    ICollectableItemsCollection& collectableItemsCollection;
    const StashCollectionData& stashCollectionData;
    ICollectableItemsRewardGiver& collectableItemsRewardGiver;
    const ICustomizationItemCollection& customizationItemCollection;

    // In the order of the collection. Items that can't be shown are logged and left out.
    std::vector<PresentableCollectableItem> GetItems() const;
};

class CollectableItemsPresentationModel {
public:
    CollectableItemsPresentationModel(
        ICollectableItemsModel& collectableItemsModel,
        const StashVisualsDatabase& stashVisualsDatabase,
        ICollectableItemsRewardGiver& collectableItemsRewardGiver,
        const ICustomizationItemCollection& customizationItemCollection);

    Event<const ICollectableItemsCollection&, const ICollectableItem&> ItemUnlocked;

    int ConvertedItemPoints() const { return model_.ConvertedItemPoints(); }
    int ConvertedItemPointsNeededForUniqueCard() const {
        return model_.ConvertedItemPointsNeededForUniqueCard();
    }
    int NewItemPoints() const { return model_.NewItemPoints(); }
    // If none of these numbers has changed, the stash still looks the same.
    std::vector<int> DisplayedNumbers() const;
    // All collections with an entry in the visuals. Logs the others.
    std::vector<PresentableCollectableItemsCollection> GetCollections() const;

private:
    const ICollectableItemsModel& model_;
    const StashVisualsDatabase& visuals_;
    ICollectableItemsRewardGiver& rewardGiver_;
    const ICustomizationItemCollection& itemCollection_;
    const Connection unlocked_;
};

// ---------------------------------------------------------------- wild cards
struct PresentableWildCardCollection {
    static constexpr std::size_t MAX_ITEMS = 6;
    PresentableCollectableItemsCollection collection;

    const ::StashCollectionData& StashCollectionData() const {
        return collection.stashCollectionData;
    }
    GameItemsPackage Rewards() const { return collection.collectableItemsCollection.Rewards(); }
    int TotalItems() const { return collection.collectableItemsCollection.TotalItems(); }
    int GetAmountCollected() const {
        return collection.collectableItemsCollection.GetAmountCollected();
    }
    std::vector<const ICollectableItem*> GetUncollectedItems() const;  // at most MAX_ITEMS
};

class WildCardCollectionsPresentationModel {
public:
    WildCardCollectionsPresentationModel(CollectableItemsPresentationModel& collections,
                                         const IConfigGetter<StashConfig>& config);

    Event<const ICollectableItemsCollection&, const ICollectableItem&> ItemUnlocked;

    int NewItemPoints() const { return collections_.NewItemPoints(); }
    std::vector<int> DisplayedNumbers() const { return collections_.DisplayedNumbers(); }
    // Sorted by the number of missing items. Leaves out complete collections, and all beyond the
    // configured number.
    std::vector<PresentableWildCardCollection> GetCollections() const;
    bool AreAllCompleted() const;

private:
    const CollectableItemsPresentationModel& collections_;
    const IConfigGetter<StashConfig>& config_;
    const Connection unlocked_;
};

// ---------------------------------------------------------------- all that the player owns
struct PresentableCustomizationItem {
    const ::CustomizationItem& CustomizationItem;
    int Amount = 0;  // copies that aren't in use
};

class CustomizationItemsPresentationModel {
public:
    CustomizationItemsPresentationModel(
        const ICustomizationItemCollection& customizationItemCollection,
        const ICustomizationItemsModel& customizationItemsModel,
        const IAvailableCustomizationItemModel& availableCustomizationItemModel)
        : itemCollection_(customizationItemCollection),
          items_(customizationItemsModel),
          availableItems_(availableCustomizationItemModel) {}

    std::vector<PresentableCustomizationItem> GetCustomizationItems() const;

private:
    const ICustomizationItemCollection& itemCollection_;
    const ICustomizationItemsModel& items_;
    const IAvailableCustomizationItemModel& availableItems_;
};
