// Runs one purchase at a time: the store stands, the product is known, the disk has what the player
// will be owed, and only then money is asked for.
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

    static StorePurchaseResult AnotherPurchase();

private:
    // Each ends at the first of its steps that fails.
    Routine GetReady(EnumeratorResult<StoreResult> result);
    Routine WriteRecords(EnumeratorResult<StoreResult> result);
    void Complete(const PurchaseSession& session, const StorePurchaseResult& result,
                  bool isFirstForProduct);

    const StoreParts parts_;
    bool isSessionActive_ = false;
    double toldOfDiskAt_ = -10;  // seconds since the start
    const Connection saveFailed_ = KorvanePlayerPrefs::SaveFailed.Connect(
        [this](const std::string&) { toldOfDiskAt_ = frameClock.unscaledTime; });
};
