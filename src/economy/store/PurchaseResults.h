// What the store answers. Errors are results here, never exceptions.
#pragma once
#include "TransactionData.h"

// Numbers that analytics and support know.
enum class PurchaseStatus {
    Succeeded = 0,
    Initiated = 1,
    Failed = 2,
    Cancelled = 3,                  // by the player
    AnotherPurchaseInProgress = 4,  // ours, or the store still has one for the same product
    Deferred = 5                    // for later: it may still be paid, or never
};

struct StoreResult {
    bool Succeeded = false;
    std::string Error;
};

struct StorePurchaseResult {
    PurchaseStatus Status = PurchaseStatus::Failed;
    std::string Error, SessionId;
    ::TransactionData TransactionData;  // empty unless it has succeeded
};

// One success, or the end of a purchase, as all who keep books hear of it.
struct PurchaseEventData {
    std::string ProductIdentifier, SessionId;
    ::TransactionData TransactionData;
    PurchaseStatus Status = PurchaseStatus::Succeeded;
};

struct SucceededPurchase {
    std::string FullIdentifier;
    float Price = 0;  // as configured, not the store's
    std::string SessionId;
};
