/*
 * Connects the parts that sell products, then starts the first connection to the store. Payments
 * go to the scheduler, which may hold them back, while refusals go straight to the notifier. A
 * restart, a late initialization and a changed configuration each lead to another product update.
 * These run in fibers, so the constructor returns without waiting for the store.
 */
#include "InAppPurchaseSystem.h"

#include "boot/configuration/IConfigGetter.h"
#include "boot/configuration/IConfigurationRepository.h"
#include "boot/restart/RebootEvents.h"
#include "economy/store/IAPConfig.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/json_serializer.h"

static constexpr int RETRIES = 3;
static constexpr float SECONDS_BETWEEN_TRIES = 2;

// The scheduler is created first, so it is notified of BootCompleted before the notifier.
InAppPurchaseSystem::InAppPurchaseSystem(
    IPurchasingService& service, IConfigGetter<IAPConfig>& config,
    IConfigurationRepository& configuration, IUserSettings& userSettings, IAnalytics& analytics,
    IExternalAnalytics& externalAnalytics, IProgressViewControllerFactory& progressViewControllers,
    IApplicationLifeCycleEvents& lifeCycle, RebootEvents& reboot,
    const ILocalDataCache& playersDocument)
    : user(userSettings),
      platform_(service, products),
      development_(products),
      analytics_(analytics, products, externalAnalytics),
      purchaser_(chosen_, analytics_, user),
      productUpdater_(chosen_, products),
      deliveries_(chosen_),
      scheduler_(purchaser_, activePurchases, deliveries_, lifeCycle, productUpdater_,
                 playersDocument),
      deferredPurchaseNotifier(scheduler_, activePurchases, deliveries_, analytics_, lifeCycle),
      store({chosen_, purchaser_, productUpdater_, user, analytics_, activePurchases, scheduler_}),
      purchaseFlowFactory(store, progressViewControllers),
      appliedConfig_(config.Get()) {
    products.UpdateFromConfig(*appliedConfig_);
    // The platform's store is created before the deliveries, so it gets this function instead of a
    // reference to them.
    platform_.wereGoodsGranted = [this](const std::string& transactionId) {
        return deliveries_.WereGoodsGranted(transactionId);
    };
    // Both stores are connected, whichever is chosen, so the platform's payments still reach the
    // scheduler after ForceStatus.
    for (IStoreEventListener* const told :
         std::initializer_list<IStoreEventListener*>{&platform_, &development_}) {
        connections_.push_back(told->PurchaseSucceededEvent.Connect(
            [this](const PurchaseEventData& paid) { scheduler_.PurchaseSucceeded(paid); }));
        connections_.push_back(
            told->PurchaseRefusedEvent.Connect([this](const PurchaseEventData& refused) {
                deferredPurchaseNotifier.OnPurchaseRefused(refused);
            }));
    }
    // The handler keeps a reference to config, so config must outlive this connection.
    connections_.push_back(configuration.ConfigurationUpdated.Connect(
        [this, &config] { configuring_.Start(ApplyConfiguration(&config)); }));
    connections_.push_back(platform_.OnInitializationSucceededEvent.Connect([this] {
        // Fetches the products if the store becomes ready only after the earlier attempts have
        // ended. If an update is still running, a second one isn't started.
        if (starting_.IsTerminated() && updating_.IsTerminated()) updating_.Start(TryToUpdate());
    }));
    connections_.push_back(reboot.RebootEvent.Connect(
        [this] { starting_.Start(Reconnect(store.UpdateStoreProducts({}))); }));
    starting_.Start(Reconnect(store.UpdateStoreProducts({})));
}

// Connects to the store again, which then reports all unconfirmed payments, as at every start.
// Waits for a frame, so that everything that was running when the game restarted ends first.
Routine InAppPurchaseSystem::Reconnect(Routine update) {
    co_yield NextStep;
    platform_.ClearProducts();
    products.ClearStoreProducts();
    // The caller chooses the update: a start or restart makes one attempt, a changed configuration
    // up to three.
    co_yield std::move(update);
}

// Waits until no price is shown and no purchase runs, so that players pay the price they see. If
// the products have changed, connects to the store again.
Routine InAppPurchaseSystem::ApplyConfiguration(const IConfigGetter<IAPConfig>* config) {
    while (products.ArePricesLocked() || purchaseFlowFactory.IsAnyRunning()) co_yield NextStep;
    // Read after the wait, so that a configuration that arrived in the meantime isn't missed.
    const auto configured = config->Get();
    // Compares the encoded text, so an update with the same content neither touches the products
    // nor reconnects.
    if (JsonSerializer::Encode(*configured) == JsonSerializer::Encode(*appliedConfig_)) co_return;
    appliedConfig_ = configured;
    products.UpdateFromConfig(*configured);
    starting_.Start(Reconnect(TryToUpdate()));
}

Routine InAppPurchaseSystem::TryToUpdate() {
    const EnumeratorResult<StoreResult> updated;
    // No pause comes before the first try, and a success ends the loop. Three failures therefore
    // include two pauses, 4 seconds in all, besides the time that the tries take.
    for (int i = 0; i < RETRIES && !updated.value.Succeeded; ++i) {
        if (i > 0) co_yield FiberHelper::WaitForRealtime(SECONDS_BETWEEN_TRIES);
        co_yield store.UpdateStoreProducts(updated);
    }
}

bool InAppPurchaseSystem::IsBusy() const {
    // Leaves out updating_ and configuring_: a repeated product update, or a configuration that
    // waits for its turn, doesn't count as activity.
    return !starting_.IsTerminated() || deliveries_.IsConfirming() ||
           purchaseFlowFactory.IsAnyRunning() || scheduler_.HasUnprocessedPurchases();
}

void InAppPurchaseSystem::ForceStatus(PurchaseStatus status) {
    // Set before the switch, so that the first purchase that reaches the development store already
    // ends with this status.
    development_.SetReturnPurchaseStatus(status);
    chosen_.isDevelopment = true;
}
