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
    c.Gives(store, &InAppPurchaseSystem::store).As<IStore>();
    c.Gives(store, &InAppPurchaseSystem::products).As<IProducts>();
    c.Gives(store, &InAppPurchaseSystem::user).As<IUser>();
    c.Gives(store, &InAppPurchaseSystem::purchaseFlowFactory).As<IPurchaseFlowFactory>();
    c.Gives(store, &InAppPurchaseSystem::deferredPurchaseNotifier)
        .As<IDeferredPurchaseNotifier, IDeliveries>();
}

void RegisterPurchaseClasses() {
    RegisterComponent<ProgressView>("ProgressView");
    AddStoreEvents(EventClasses::All());
}
