// Collects the payment for one kind of purchase. It never grants anything.
#pragma once
#include "foundation/fwd.h"

#include <string>
#include <typeinfo>

struct CompletedPurchaseResult;
struct Purchase;

struct IPurchaseHandler {
    virtual ~IPurchaseHandler() = default;
    virtual const std::type_info& PurchaseType() const = 0;  // exactly this class, none below it
    virtual Routine Purchase(const ::Purchase& purchase, std::string analyticsTag,
                             EnumeratorResult<CompletedPurchaseResult> result) = 0;
    // The goods have just been granted. What is noted here reaches the disk together with them.
    virtual void RewardsGranted(const CompletedPurchaseResult&) {}
};

struct IPurchaseHandlersRegistry {
    virtual ~IPurchaseHandlersRegistry() = default;
    // These throw for a second handler of a kind, and for a kind that has none.
    virtual void RegisterPurchaseHandler(IPurchaseHandler& purchaseHandler) = 0;
    virtual IPurchaseHandler& GetPurchaseHandler(const std::type_info& purchaseType) const = 0;
};
