// Players who own all items of a collection get its reward, once. Duplicates, and items that belong
// to no collection, are turned into points. Enough points make a card, which buys one missing item
// of the player's choice.
#pragma once
#include "ICollectableItem.h"

struct ICollectableItemsCollection {
    virtual ~ICollectableItemsCollection() = default;
    virtual const std::string& Id() const = 0;
    virtual const std::vector<const ICollectableItem*>& Items() const = 0;
    virtual GameItemsPackage Rewards() const = 0;
    virtual int TotalItems() const = 0;
    virtual int UnlockLevel() const = 0;  // number of main levels that must be completed
    virtual bool IsUnlocked() const = 0;
    virtual int GetAmountCollected() const = 0;
    virtual bool IsCompleted() const = 0;
    virtual void SetCollected() = 0;
    virtual bool IsCollected() const = 0;  // its reward has been given
    virtual std::vector<const ICollectableItem*> GetUncollectedItems() const = 0;
};

struct ICollectableItemsModel {
    virtual ~ICollectableItemsModel() = default;

    Event<const ICollectableItemsCollection&, const ICollectableItem&> ItemUnlocked;

    virtual std::vector<std::string> GetAllIds() const = 0;
    virtual ICollectableItemsCollection* GetCollection(std::string_view id) const = 0;  // or null
    virtual int ConvertedItemPoints() const = 0;
    virtual int ConvertedItemPointsNeededForUniqueCard() const = 0;  // below 1: no new cards
    virtual int NewItemPoints() const = 0;                           // cards to spend
    virtual bool AnyCollectionHasRewardReady() const = 0;
};
