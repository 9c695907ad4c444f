/*
 * Declares the shop service and the registry in which it finds the handler for a purchase. Shop
 * holds only references to the registry, analytics and distributor, so they must outlive it and
 * its running purchases. A handler must be registered before a purchase of its type starts, since
 * the lookup throws if there is none.
 */
#pragma once
#include "IPurchaseHandler.h"
#include "IShop.h"
#include "Purchase.h"
#include "ShopAnalytics.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <map>
#include <typeindex>

struct IGameItemsDistributor;

class PurchaseHandlersRegistry : public IPurchaseHandlersRegistry {
public:
    void RegisterPurchaseHandler(IPurchaseHandler& purchaseHandler) override;
    IPurchaseHandler& GetPurchaseHandler(const std::type_info& purchaseType) const override;

private:
    /* Not owned: each handler must live as long as the registry may be asked for it. */
    std::map<std::type_index, IPurchaseHandler*> handlers_;
};

struct FreePurchaseHandler : IPurchaseHandler {
    const std::type_info& PurchaseType() const override { return typeid(FreePurchase); }
    /* The type is written ::Purchase because inside this class the name Purchase means the method. */
    Routine Purchase(const ::Purchase& purchase, std::string analyticsTag,
                     EnumeratorResult<CompletedPurchaseResult> result) override;
};

class Shop : public IShop {
public:
    Shop(const IPurchaseHandlersRegistry& handlers, ShopAnalyticsReporter& analytics,
         IGameItemsDistributor& distributor)
        : handlers_(handlers), analytics_(analytics), distributor_(distributor) {}

    /* The routine keeps a pointer to the purchase, not a copy, so the caller must keep the
       purchase alive until the routine ends. */
    Routine Purchase(const ::Purchase& purchase, std::string analyticsTag,
                     EnumeratorResult<CompletedPurchaseResult> result) override {
        return PurchaseInternal(&purchase, std::move(analyticsTag), result);
    }
    Routine Purchase(const ::Purchase& purchase, std::string analyticsTag,
                     EnumeratorResult<PurchaseResult> result) override {
        return PurchaseInternal(&purchase, std::move(analyticsTag), result);
    }

private:
    Routine PurchaseInternal(const ::Purchase* purchase, std::string analyticsTag,
                             EnumeratorResult<CompletedPurchaseResult> result);
    Routine PurchaseInternal(const ::Purchase* purchase, std::string analyticsTag,
                             EnumeratorResult<PurchaseResult> result);

    const IPurchaseHandlersRegistry& handlers_;
    ShopAnalyticsReporter& analytics_;
    IGameItemsDistributor& distributor_;
};
