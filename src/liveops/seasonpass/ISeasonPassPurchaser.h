// Buying the pass of a season.
#pragma once
#include "foundation/events/event.h"

#include <memory>
#include <string>
#include <vector>

struct Purchase;

struct ISeasonPassPurchaserEvents {
    virtual ~ISeasonPassPurchaserEvents() = default;
    Event<> SeasonPassPurchased;  // all that belongs to it has arrived
};

struct ISeasonPassPurchaser : ISeasonPassPurchaserEvents {
    // The store asks the player now. Nothing happens while another purchase runs.
    virtual void PurchaseSeasonPass(std::shared_ptr<const Purchase> purchase) = 0;
    virtual bool HasPurchasedSeasonPass() const = 0;  // this season's
};

// A pass as it is offered.
struct SeasonPassPurchasablePass {
    std::string Identifier;  // the store's product
    std::shared_ptr<const ::Purchase> Purchase;
    std::string FormattedPrice;
    int UnlockedStages = 0;    // that come with it
    bool IsAvailable = false;  // at the player's stage, and as long as its row is locked
};

struct ISeasonPassOffers {
    virtual ~ISeasonPassOffers() = default;
    virtual std::vector<SeasonPassPurchasablePass> GetPurchasablePasses() const = 0;
};
