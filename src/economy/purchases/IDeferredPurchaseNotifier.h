// Payments that come outside of a purchase: the game was closed meanwhile, or the player has paid
// later. Sellers take those for which they have a record.
#pragma once

struct PurchaseEventData;

struct IDeferredPurchaseObserver {
    virtual ~IDeferredPurchaseObserver() = default;
    virtual bool CanHandlePurchase(const PurchaseEventData& purchase) const = 0;
    // All is granted when this returns.
    virtual void GivePurchaseRewards(const PurchaseEventData& purchase) = 0;
    virtual void PurchaseRefused(const PurchaseEventData& purchase) = 0;  // it won't be paid
};

struct IDeferredPurchaseNotifier {
    virtual ~IDeferredPurchaseNotifier() = default;
    virtual void Register(IDeferredPurchaseObserver& observer) = 0;  // once each
};
