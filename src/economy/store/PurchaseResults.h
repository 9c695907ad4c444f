// Results of calls to the store. Errors are returned, never thrown.
#pragma once
#include "TransactionData.h"
#include "foundation/records/members.h"

// Analytics and support use these numbers.
NAMED_ENUM(PurchaseStatus, Succeeded = 0, Initiated = 1, Failed = 2,
           Cancelled = 3,                  // by the player
           AnotherPurchaseInProgress = 4,  // in the game, or an open one in the store
           Deferred = 5)                   // the player may still pay later, or never

struct StoreResult {
    bool Succeeded = false;
    std::string Error;
};

struct StorePurchaseResult {
    PurchaseStatus Status = PurchaseStatus::Failed;
    std::string Error;
    std::string SessionId{};              // empty if the game was already running another purchase
    ::TransactionData TransactionData{};  // empty unless it has succeeded

    // True if the store may still report a payment for this product, so its record must be kept.
    bool IsOpen() const {
        using enum PurchaseStatus;
        return Status == Initiated || Status == Deferred ||
               (Status == AnotherPurchaseInProgress && !SessionId.empty());
    }
};

// Event data for a payment that has succeeded or failed, and for the end of a purchase.
struct PurchaseEventData {
    std::string ProductIdentifier, SessionId;
    ::TransactionData TransactionData{};
    PurchaseStatus Status = PurchaseStatus::Succeeded;
};

struct SucceededPurchase {
    std::string FullIdentifier;
    float Price = 0;  // as configured, not the store's
    std::string SessionId;
};
