// Collections of things: who owns all of one gets its reward, once. What comes twice, or belongs to
// none, becomes points, and enough of them a card: one missing thing of the player's choice.
#pragma once
#include "ICollectableItem.h"

struct ICollectableItemsCollection {
    virtual ~ICollectableItemsCollection() = default;
    virtual const std::string& Id() const = 0;
    virtual const std::vector<const ICollectableItem*>& Items() const = 0;
    virtual GameItemsPackage Rewards() const = 0;
    virtual int TotalItems() const = 0;
    virtual int UnlockLevel() const = 0;  // so many main levels have to be completed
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
    virtual int ConvertedItemPointsNeededForUniqueCard() const = 0;  // below 1: there are no cards
    virtual int NewItemPoints() const = 0;                           // cards to spend
    virtual bool AnyCollectionHasRewardReady() const = 0;
};
