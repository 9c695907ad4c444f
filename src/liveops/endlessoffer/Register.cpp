#include "EndlessOfferSystem.h"
#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "boot/configuration/ConfigurationSections.h"
#include "economy/grants/IGivableItems.h"
#include "economy/shop/IShop.h"
#include "economy/store/IProducts.h"
#include "foundation/console/commands.h"
#include "foundation/flows/full_screen.h"
#include "level/next/IMainLevels.h"

void RegisterEndlessOffer(Container& c) {
    AddSection<EndlessOfferConfig>(c, "EndlessOffer");
    c.AddClass<EndlessOfferSellingServices, IShop, IProducts, IGivableItems, IAnalytics>(
         "EndlessOfferSellingServices")
        .As<EndlessOfferSellingServices>();
    constexpr auto name = "EndlessOfferSystemComposer";
    using System = EndlessOfferSystem;
    c.Add<System, IFullScreenManager, IFeatureManager, IFeatureTimerRegistry, IMainLevels,
          IConfigGetter<EndlessOfferConfig>, EndlessOfferSellingServices, IGameItemConsumerRegistry,
          Commands>(name);
    c.Provides(name, &System::handler);
    c.Provides(name, &System::endlessOffer);
    c.Provides(name, &System::purchaser);
}

void RegisterEndlessOfferEvents() { AddEndlessOfferEvents(EventClasses::All()); }
