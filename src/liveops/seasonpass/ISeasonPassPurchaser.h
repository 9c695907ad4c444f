// Buying the pass of a season.
#pragma once
#include "foundation/events/event.h"

#include <memory>
#include <string>
#include <vector>

struct Purchase;

struct ISeasonPassPurchaserEvents {
    virtual ~ISeasonPassPurchaserEvents() = default;
    Event<> SeasonPassPurchased;  // all of its items have arrived
};

struct ISeasonPassPurchaser : ISeasonPassPurchaserEvents {
    // Makes the store ask the player. Does nothing during another purchase.
    virtual void PurchaseSeasonPass(std::shared_ptr<const Purchase> purchase) = 0;
    virtual bool HasPurchasedSeasonPass() const = 0;  // for this season
};

// A pass that is for sale.
struct SeasonPassPurchasablePass {
    std::string Identifier;  // the store's product
    std::shared_ptr<const ::Purchase> Purchase;
    std::string FormattedPrice;
    int UnlockedStages = 0;    // stages that come with it
    bool IsAvailable = false;  // for sale at the player's stage, and its row is locked
};

struct ISeasonPassOffers {
    virtual ~ISeasonPassOffers() = default;
    virtual std::vector<SeasonPassPurchasablePass> GetPurchasablePasses() const = 0;
};
