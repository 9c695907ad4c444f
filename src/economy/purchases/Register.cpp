#include "InAppPurchaseSystem.h"
#include "ProgressView.h"
#include "StoreEvents.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"
#include "boot/di/Container.h"
#include "boot/restart/RebootEvents.h"
#include "economy/store/IAPConfig.h"
#include "engine/node/component_classes.h"
#include "persistence/settings/SettingsSections.h"

void RegisterPurchases(Container& c) {
    AddSection<IAPConfig>(c, "IAPConfig");
    AddSettings<IapPersistableState>(c, "iap", Table::Private);
    c.AddClass<ProgressViewControllerFactory, IViewPresentation>(
         "InAppPurchaseClientSystemComposer")
        .As<IProgressViewControllerFactory>();

    constexpr auto store = "InAppPurchaseSystemBuilder";
    c.AddClass<InAppPurchaseSystem, IPurchasingService, IConfigGetter<IAPConfig>,
               IConfigurationRepository, IUserSettings, IAnalytics, IExternalAnalytics,
               IProgressViewControllerFactory, IApplicationLifeCycleEvents, RebootEvents,
               ILocalDataCache>(store)
        .As<InAppPurchaseSystem>();
    c.Provides(store, &InAppPurchaseSystem::store).As<IStore>();
    c.Provides(store, &InAppPurchaseSystem::products).As<IProducts>();
    c.Provides(store, &InAppPurchaseSystem::user).As<IUser>();
    c.Provides(store, &InAppPurchaseSystem::purchaseFlowFactory).As<IPurchaseFlowFactory>();
    c.Provides(store, &InAppPurchaseSystem::deferredPurchaseNotifier)
        .As<IDeferredPurchaseNotifier, IDeliveries>();
}

void RegisterPurchaseClasses() {
    RegisterComponent<ProgressView>("ProgressView");
    AddStoreEvents(EventClasses::All());
}
