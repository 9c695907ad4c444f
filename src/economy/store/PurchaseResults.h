// What the store answers. Errors are results here, never exceptions.
#pragma once
#include "TransactionData.h"
#include "foundation/records/members.h"

// Numbers that analytics and support know.
NAMED_ENUM(PurchaseStatus, Succeeded = 0, Initiated = 1, Failed = 2,
           Cancelled = 3,                  // by the player
           AnotherPurchaseInProgress = 4,  // ours, or the store has an open one for the product
           Deferred = 5)                   // for later: it may still be paid, or never

struct StoreResult {
    bool Succeeded = false;
    std::string Error;
};

struct StorePurchaseResult {
    PurchaseStatus Status = PurchaseStatus::Failed;
    std::string Error;
    std::string SessionId{};              // empty when the store wasn't asked at all
    ::TransactionData TransactionData{};  // empty unless it has succeeded

    // The store may still tell of a payment for this product: what is owed for it isn't forgotten.
    bool IsOpen() const {
        using enum PurchaseStatus;
        return Status == Initiated || Status == Deferred ||
               (Status == AnotherPurchaseInProgress && !SessionId.empty());
    }
};

// One success, or the end of a purchase, as all who keep books hear of it.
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
