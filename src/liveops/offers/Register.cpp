/*
 * Registers the special offers with the container. The many interfaces they need are first
 * gathered into three groups, for pictures, goods and moments, so that the system itself takes
 * these groups plus analytics and commands. Parts of the finished system are then shared one by
 * one.
 */
#include "SpecialOffersSystem.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"
#include "cloud/prerequisites/UrlCacher.h"
#include "economy/grants/IGivableItems.h"
#include "economy/items/IInventoryService.h"
#include "economy/store/IProducts.h"
#include "foundation/console/commands.h"
#include "level/next/IMainLevels.h"

void RegisterSpecialOffers(Container& c) {
    // The section's name is a key for the configuration, so it must stay the same as there.
    AddSection<SpecialOffersConfig>(c, "SpecialOffersConfig");
    c.AddClass<SpecialOfferPictureServices, IPrerequisites, IFeatureManager, IUnfilteredFeatures,
               IMainLevels, IConfigGetter<SpecialOffersConfig>>("SpecialOfferPictureServices")
        .As<SpecialOfferPictureServices>();
    c.AddClass<SpecialOfferGoodsServices, IInventoryService, IGivableItems, IProducts,
               UrlCachingPrerequisiteResolver, IGameItemConsumerRegistry>(
         "SpecialOfferGoodsServices")
        .As<SpecialOfferGoodsServices>();
    c.AddClass<SpecialOfferMoments, IFullScreenManager, IApplicationLifeCycleEvents>(
         "SpecialOfferMoments")
        .As<SpecialOfferMoments>();
    constexpr auto name = "SpecialOffersSystemComposer";
    c.Add<SpecialOffersSystem, SpecialOfferPictureServices, SpecialOfferGoodsServices,
          SpecialOfferMoments, IAnalytics, Commands>(name);
    // These are members of the one system, so a class can depend on the selector, say, without
    // knowing the whole system.
    c.Provides(name, &SpecialOffersSystem::coolDown);
    c.Provides(name, &SpecialOffersSystem::reporter);
    c.Provides(name, &SpecialOffersSystem::activation);
    c.Provides(name, &SpecialOffersSystem::offers);
    c.Provides(name, &SpecialOffersSystem::selector);
}

// Needs no container, because the event classes are in a global list.
void RegisterSpecialOfferEvents() { AddSpecialOfferEvents(EventClasses::All()); }
