// Sells products for money, one at a time. To sell goods, use IShop, which calls this.
#pragma once
#include "economy/store/PurchaseSession.h"
#include "foundation/events/event.h"
#include "foundation/fwd.h"

struct StorePurchaseResult;
struct StoreResult;
struct SucceededPurchase;

// Remembers whether this player has ever paid.
struct IUser {
    virtual ~IUser() = default;
    virtual bool IsPayingUser() const = 0;
    virtual void MarkAsPayingUser() = 0;
    virtual void MarkAsNotPayingUser() = 0;
};

struct IStore {
    virtual ~IStore() = default;
    Event<const SucceededPurchase&> PurchaseSucceededEvent;

    virtual bool IsSessionActive() const = 0;
    virtual IUser& User() = 0;
    virtual Routine Purchase(PurchaseSession session,
                             EnumeratorResult<StorePurchaseResult> result) = 0;
    // Waits up to 15 seconds for the store, then gets its data about our products.
    virtual Routine UpdateStoreProducts(EnumeratorResult<StoreResult> result) = 0;
};

// A purchase behind a "Please wait" view.
struct IPurchaseFlow {
    virtual ~IPurchaseFlow() = default;
    virtual Routine DoPurchase(PurchaseSession session,
                               EnumeratorResult<StorePurchaseResult> result) = 0;
};

struct IPurchaseFlowFactory {
    virtual ~IPurchaseFlowFactory() = default;
    virtual std::unique_ptr<IPurchaseFlow> CreatePurchaseFlow() = 0;
};
