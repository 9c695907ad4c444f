// Collects the payment for one kind of purchase. It never grants anything.
#pragma once
#include "foundation/fwd.h"

#include <string>
#include <typeinfo>

struct CompletedPurchaseResult;
struct Purchase;

struct IPurchaseHandler {
    virtual ~IPurchaseHandler() = default;
    virtual const std::type_info& PurchaseType() const = 0;  // this exact class, no derived ones
    virtual Routine Purchase(const ::Purchase& purchase, std::string analyticsTag,
                             EnumeratorResult<CompletedPurchaseResult> result) = 0;
    // Called right after the goods were granted. What you change here is saved together with them.
    virtual void OnRewardsGranted(const CompletedPurchaseResult&) {}
};

struct IPurchaseHandlersRegistry {
    virtual ~IPurchaseHandlersRegistry() = default;
    // Throws if the kind of purchase already has a handler.
    virtual void RegisterPurchaseHandler(IPurchaseHandler& purchaseHandler) = 0;
    // Throws if the kind of purchase has no handler.
    virtual IPurchaseHandler& GetPurchaseHandler(const std::type_info& purchaseType) const = 0;
};
