// Creates the rules of special offers and connects them. They don't need a window.
#pragma once
#include "SpecialOfferActivation.h"
#include "SpecialOfferPrerequisites.h"

class Commands;
class UrlCachingPrerequisiteResolver;
struct IGameItemConsumerRegistry;

struct SpecialOfferGoodsServices {
    IInventoryService& inventory;
    IGivableItems& givable;
    IProducts& products;
    UrlCachingPrerequisiteResolver& pictureResolver;
    IGameItemConsumerRegistry& consumers;
};

struct SpecialOfferMoments {
    IFullScreenManager& fullScreenManager;
    IApplicationLifeCycleEvents& lifeCycle;
};

// Members are created in the order of their declaration, whatever the order in the constructor's
// list, and destroyed in reverse. Keep each one below those it is built from; handler is first
// because many of the others take it.
class SpecialOffersSystem {
public:
    SpecialOffersSystem(const SpecialOfferPictureServices& services,
                        const SpecialOfferGoodsServices& goods, const SpecialOfferMoments& moments,
                        IAnalytics& analytics, Commands& commands);

    SpecialOffersHandler handler;

private:
    void Print() const;

    // internalValidator_ keeps a reference to this, so it has to be declared earlier.
    const OfferableItems offeredItems_;
    const SpecialOfferInternalValidator internalValidator_;

public:
    // Stays empty until the constructor's body registers the validators, although services_ is
    // given it before that.
    CompositeSpecialOfferValidator validator;

private:
    const SpecialOfferServices services_;

public:
    SpecialOffersGlobalCoolDown coolDown;
    SpecialOfferAnalyticsReporter reporter;
    OfferActivation activation;
    AvailableSpecialOffers offers;
    SpecialOfferSelector selector;

private:
    IFeatureManager& featureManager_;
    SpecialOffersGameItemConsumer consumer_;
    const SpecialOfferPrerequisitesValidator prerequisites_;
    // Takes activation and selector, so it comes after them and is destroyed before them.
    SpecialOfferUpdates updates_;
};
