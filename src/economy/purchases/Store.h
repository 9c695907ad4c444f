// Runs one purchase at a time. Asks for money only once the store is ready, the product is known
// and the record of what the player will be owed is saved.
#pragma once
#include "IStore.h"
#include "economy/store/PurchaseResults.h"
#include "foundation/time/clock.h"
#include "persistence/store/KorvanePlayerPrefs.h"

class ActivePurchases;
class DeferredPurchaseScheduler;
class ProductUpdater;
class Purchaser;
class StoreAnalyticsReporter;
struct IStoreInitializer;

struct StoreParts {
    IStoreInitializer& initializer;
    Purchaser& purchaser;
    ProductUpdater& productUpdater;
    IUser& user;
    StoreAnalyticsReporter& analytics;
    ActivePurchases& activePurchases;
    DeferredPurchaseScheduler& scheduler;
};

class Store : public IStore {
public:
    explicit Store(const StoreParts& parts) : parts_(parts) {}

    bool IsSessionActive() const override { return isSessionActive_; }
    IUser& User() override { return parts_.user; }
    Routine Purchase(PurchaseSession session,
                     EnumeratorResult<StorePurchaseResult> result) override;
    Routine UpdateStoreProducts(EnumeratorResult<StoreResult> result) override;

    static StorePurchaseResult AlreadyInProgress();

private:
    // Waits for the store, and then for its data about our products.
    Routine Prepare(EnumeratorResult<StoreResult> result);
    Routine WriteRecords(EnumeratorResult<StoreResult> result);
    void Complete(const PurchaseSession& session, const StorePurchaseResult& result,
                  bool isFirstForProduct);

    const StoreParts parts_;
    bool isSessionActive_ = false;
    // When SaveFailed was last raised, in seconds since the start.
    double lastSaveFailureTime_ = -10;
    const Connection saveFailed_ = KorvanePlayerPrefs::SaveFailed.Connect(
        [this](const std::string&) { lastSaveFailureTime_ = frameClock.unscaledTime; });
};
