// Everything that selling products for money needs. Connects to the store when the game starts, and
// nothing waits for that.
#pragma once
#include "ActivePurchases.h"
#include "DeferredPurchaseNotifier.h"
#include "DeferredPurchaseScheduler.h"
#include "Deliveries.h"
#include "PurchaseFlow.h"
#include "Purchaser.h"
#include "Store.h"
#include "StoreAnalytics.h"
#include "User.h"
#include "economy/store/DevelopmentStore.h"
#include "economy/store/ProductUpdater.h"
#include "economy/store/Products.h"
#include "economy/store/VellumIAPService.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"

struct IAPConfig;
struct IConfigurationRepository;
struct ILocalDataCache;
struct RebootEvents;
template <class T> struct IConfigGetter;

// The platform's store, unless a developer chooses the one that answers at once.
struct ChosenStore : IStoreRequestFactory, IStoreInitializer, ITransactionConfirmation {
    ChosenStore(VellumIAPService& platform, DevelopmentStore& development)
        : platform(platform), development(development) {}

    // The choice is made anew at each call, so ForceStatus affects the next request, while a
    // request that already exists stays with the store that created it.
    std::unique_ptr<IStoreProductsRequest> CreateProductsRequest() override {
        return isDevelopment ? development.CreateProductsRequest()
                             : platform.CreateProductsRequest();
    }
    std::unique_ptr<IStorePurchaseRequest> CreatePurchaseRequest() override {
        return isDevelopment ? development.CreatePurchaseRequest()
                             : platform.CreatePurchaseRequest();
    }
    Routine WaitForStoreInitialization(float maxWaitTime,
                                       EnumeratorResult<StoreResult> result) override {
        return isDevelopment ? development.WaitForStoreInitialization(maxWaitTime, result)
                             : platform.WaitForStoreInitialization(maxWaitTime, result);
    }
    // Ignores isDevelopment, so that payments the platform has reported can still be confirmed
    // after the switch.
    void Confirm(const std::string& transactionId) override { platform.Confirm(transactionId); }

    VellumIAPService& platform;
    DevelopmentStore& development;
    // Set by ForceStatus, which has no counterpart that clears it.
    bool isDevelopment = false;
};

// Owns all parts of the purchase system. They are created in the order of their declaration, and
// many take references to earlier ones, so this order matters: the stores need products, chosen_
// needs both stores, and the notifier connects to an event of the scheduler. Check the
// constructor's arguments before moving a member.
class InAppPurchaseSystem {
public:
    InAppPurchaseSystem(IPurchasingService& service, IConfigGetter<IAPConfig>& config,
                        IConfigurationRepository& configuration, IUserSettings& userSettings,
                        IAnalytics& analytics, IExternalAnalytics& externalAnalytics,
                        IProgressViewControllerFactory& progressViewControllers,
                        IApplicationLifeCycleEvents& lifeCycle, RebootEvents& reboot,
                        const ILocalDataCache& playersDocument);

    bool IsBusy() const;
    // From now on all purchases end at once with this status.
    void ForceStatus(PurchaseStatus status);

    Products products;
    User user;
    ActivePurchases activePurchases;

private:
    VellumIAPService platform_;
    DevelopmentStore development_;
    // The purchaser, the product updater and the deliveries get this instead of a particular
    // store, so they needn't know which one is chosen.
    ChosenStore chosen_{platform_, development_};
    StoreAnalyticsReporter analytics_;
    Purchaser purchaser_;
    ProductUpdater productUpdater_;
    Deliveries deliveries_;
    DeferredPurchaseScheduler scheduler_;

public:
    // Public, but declared between private members, because it and the store are built from the
    // private ones above.
    DeferredPurchaseNotifier deferredPurchaseNotifier;
    Store store;
    PurchaseFlowFactory purchaseFlowFactory;

private:
    Routine Reconnect(Routine update);
    Routine ApplyConfiguration(const IConfigGetter<IAPConfig>* config);
    Routine TryToUpdate();

    std::shared_ptr<const IAPConfig> appliedConfig_;  // as last sent to the store
    // Members are destroyed in reverse order, so the fibers go first and then the connections,
    // before the parts that their routines and handlers use.
    std::vector<Connection> connections_;
    // starting_ runs the reconnects and updating_ the update after a late initialization.
    // configuring_ must be separate from starting_, because its routine starts a reconnect there
    // as its last step.
    Fiber starting_, updating_, configuring_;
};
