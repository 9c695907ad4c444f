// The one place through which the game sells anything. Sellers describe a purchase; the shop has it
// paid and grants what was bought, so nobody else does.
#pragma once
#include "foundation/fwd.h"

#include <string>

struct Purchase;

struct CompletedPurchaseResult {
    bool Success = false;
    std::string TransactionDataId, SessionId, IAPIdentifier;  // only if it was paid in the store

    static CompletedPurchaseResult FailedPurchaseResult() { return {}; }
    static CompletedPurchaseResult SuccessfulPurchaseResult() { return {.Success = true}; }
};

// For those who only want to know whether.
struct PurchaseResult {
    bool Success = false;
};

struct IShop {
    virtual ~IShop() = default;
    // The purchase lives until the routine has ended. The tag says where it was begun: "Shop". Who
    // shows the goods arriving makes the display before.
    virtual Routine Purchase(const ::Purchase& purchase, std::string analyticsTag,
                             EnumeratorResult<CompletedPurchaseResult> result) = 0;
    virtual Routine Purchase(const ::Purchase& purchase, std::string analyticsTag,
                             EnumeratorResult<PurchaseResult> result) = 0;
};
