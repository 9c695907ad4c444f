#include "PaymentCommands.h"
#include "PaymentView.h"
#include "SimulatedStore.h"
#include "boot/di/Container.h"
#include "economy/purchases/InAppPurchaseSystem.h"
#include "engine/files/roots.h"
#include "engine/node/component_classes.h"
#include "foundation/flows/running_work.h"

namespace {
struct PaymentActivity {
    PaymentActivity(const SimulatedStore& store, const InAppPurchaseSystem& purchases)
        : work(RunningWork::Add("payments", [&store, &purchases] {
              return !store.IsWaitingForPlayer() && (store.IsBusy() || purchases.IsBusy());
          })) {}
    const std::shared_ptr<void> work;
};

struct SimulatedStoreSystem {
    explicit SimulatedStoreSystem(IViewPresentation& viewPresentation) : window(viewPresentation) {}
    PaymentWindow window;
    SimulatedStore store{window, fileRoots.data + "/simulated-store"};
};
}  // namespace

void RegisterSimulatedStore(Container& c) {
    constexpr auto store = "SimulatedStore";
    c.Add<SimulatedStoreSystem, IViewPresentation>(store);
    c.Provides(store, &SimulatedStoreSystem::store).As<IPurchasingService>();
    c.AddClass<PaymentActivity, SimulatedStore, InAppPurchaseSystem>("PaymentActivity");
    c.AddClass<PaymentCommands, Commands, SimulatedStore, InAppPurchaseSystem, PendingIapPurchases>(
        "PaymentCommands");
}

void RegisterSimulatedStoreClasses() { RegisterComponent<PaymentView>("PaymentView"); }
