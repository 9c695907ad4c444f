// Payments that arrive outside a purchase, because the game was closed in the meantime or the
// player has paid later. Each seller handles those that it has a record of.
#pragma once

struct PurchaseEventData;

struct IDeferredPurchaseObserver {
    virtual ~IDeferredPurchaseObserver() = default;
    virtual bool CanHandlePurchase(const PurchaseEventData& purchase) const = 0;
    // Must grant everything before it returns.
    virtual void GivePurchaseRewards(const PurchaseEventData& purchase) = 0;
    virtual void OnPurchaseRefused(const PurchaseEventData& purchase) = 0;  // it won't be paid
};

struct IDeferredPurchaseNotifier {
    virtual ~IDeferredPurchaseNotifier() = default;
    virtual void Register(IDeferredPurchaseObserver& observer) = 0;  // a second time does nothing
};
