// Turns surplus items into points, and points into cards. Gives players items for their cards, and
// rewards for complete collections.
#pragma once
#include "CollectableItemsModel.h"
#include "ICollectableItemsGivers.h"

struct IGameItemsDistributor;

// Turns duplicates, and items that belong to no collection, into points. Create this after the
// collections, so that they're notified of new items first.
class CollectableItemsConvertedItemPointsHandler {
public:
    CollectableItemsConvertedItemPointsHandler(const CollectableItemsDefinitionDatabase& database,
                                               const CollectableItemsServices& services);

private:
    void OnEarned(const CollectableItemsEarnedGameItemData& earned) const;
    void AddPoints(std::int64_t points) const;

    const CollectableItemsDefinitionDatabase& database_;
    const CollectableItemsServices services_;
    const Connection earned_;
};

class CollectableItemsNewItemGiver final : public ICollectableItemsNewItemGiver {
public:
    CollectableItemsNewItemGiver(const CollectableItemsServices& services,
                                 IGameItemsDistributor& distributor)
        : services_(services), distributor_(distributor) {}

    void GiveNewItem(const ICollectableItem& itemToUnlock) override;
    bool CanAffordNewItem() const override { return services_.state.Get()->NewItemPoints > 0; }

private:
    const CollectableItemsServices services_;
    IGameItemsDistributor& distributor_;
};

class CollectableItemsRewardGiver final : public ICollectableItemsRewardGiver {
public:
    explicit CollectableItemsRewardGiver(IGameItemsDistributor& distributor)
        : distributor_(distributor) {}
    void Give(ICollectableItemsCollection& collectableItemsCollection) override;

private:
    IGameItemsDistributor& distributor_;
};
