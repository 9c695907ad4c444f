// Sells packages of items. Sellers describe a purchase; the shop collects the payment and grants
// the goods, so sellers must not grant them.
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

// For callers that only need to know whether it worked.
struct PurchaseResult {
    bool Success = false;
};

struct IShop {
    virtual ~IShop() = default;
    // The purchase must live until the routine has ended. The tag names the place where it was
    // started: "Shop". Add new tags to IsPaidFor in SeasonPassItems.cpp, otherwise players lose
    // season points that they have paid for if the season ends before the payment arrives. To show
    // how the goods arrive, create the display before you call this.
    virtual Routine Purchase(const ::Purchase& purchase, std::string analyticsTag,
                             EnumeratorResult<CompletedPurchaseResult> result) = 0;
    virtual Routine Purchase(const ::Purchase& purchase, std::string analyticsTag,
                             EnumeratorResult<PurchaseResult> result) = 0;
};
