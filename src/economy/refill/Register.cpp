/*
 * Registers the quick refill with the container, and its component and data classes with the
 * engine. The container builds QuickRefill from the shop and two factories, bundles it with
 * product data and settings for the widget, and passes that bundle to an injector.
 */
#include "QuickRefill.h"
#include "QuickRefillWidget.h"
#include "boot/configuration/ConfigurationSections.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterQuickRefill(Container& c) {
    AddSection<QuickRefillConfig>(c, "QuickRefillConfig");
    constexpr auto refill = "QuickRefillSystem";
    c.AddClass<QuickRefill, IShop, IVisualRewardFactory, IRewardFlowFactory>(refill)
        .As<QuickRefill>();
    // The events are a member of QuickRefill, so this must name the same registration as the class
    // above.
    c.Provides(refill, &QuickRefill::events).As<IQuickRefillEvents>();
    c.AddClass<QuickRefillWidgetServices, IProducts, IConfigGetter<QuickRefillConfig>,
               IGivableItems, QuickRefill>("QuickRefillWidgetServices")
        .As<QuickRefillWidgetServices>();
    c.AddClass<ComponentInjector<IInjectQuickRefill, QuickRefillWidgetServices>,
               QuickRefillWidgetServices>("QuickRefillWidgetLifecycleHandler");
}

void RegisterQuickRefillClasses() {
    RegisterComponent<QuickRefillCustomRewardIcon>("QuickRefillCustomRewardIcon");
    RegisterComponent<QuickRefillWidget>("QuickRefillWidget");
    RegisterData<QuickRefillDatabase>(QuickRefillDatabase::path);
}
