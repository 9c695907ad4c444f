/*
 * Builds the parts of the offer rules from the services passed in and connects them with the rest
 * of the game. The constructor first creates the members, then registers the two validators, the
 * consumer of marker items, the feature handler and a console command. That command goes through
 * the offers, asks each for its errors and prints its state, then lists the pending purchases.
 */
#include "SpecialOffersSystem.h"

#include "cloud/prerequisites/UrlCacher.h"
#include "economy/grants/IGameItemConsumer.h"
#include "economy/store/InAppProduct.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

SpecialOffersSystem::SpecialOffersSystem(const SpecialOfferPictureServices& s,
                                         const SpecialOfferGoodsServices& goods,
                                         const SpecialOfferMoments& moments, IAnalytics& analytics,
                                         Commands& commands)
    : handler(s.featureManager, s.config),
      offeredItems_(goods.inventory, goods.givable),
      internalValidator_(offeredItems_, goods.products),
      services_{s.featureManager, handler, goods.products, *goods.pictureResolver.cacher,
                validator},
      coolDown(s.featureManager, handler, s.config),
      reporter(analytics, coolDown),
      activation(s.featureManager, handler, reporter),
      offers(services_),
      selector(offers, coolDown, s.mainLevels, s.config),
      featureManager_(s.featureManager),
      consumer_(s.featureManager, handler),
      prerequisites_(s, handler),
      updates_(s.featureManager, handler, activation, selector, moments.fullScreenManager,
               moments.lifeCycle) {
    // Registration waits for the constructor's body because prerequisites_ is created after
    // validator. The composite keeps only addresses, which stay good because both validators are
    // members of this object.
    validator.Register(internalValidator_);
    validator.Register(prerequisites_);
    goods.consumers.Register(consumer_);
    s.featureManager.RegisterFeatureHandler(handler);
    // The command captures this, so the system has to stay at its address for as long as the
    // command can be run.
    commands.Add("Offers.Print",
                 "Lists the offers, with their state, their price and how often each can still be "
                 "bought. Then the purchases whose goods haven't been shown yet",
                 [this] { Print(); });
}

// ---------------------------------------------------------------- Offers.Print
static std::string OfferLine(const SpecialOffer& offer, bool isValid) {
    // Errors come first: an active offer that has any is listed as invalid, not as active.
    const char* const state = !isValid ? "invalid" : offer.IsActivated() ? "active" : "available";
    const SpecialOfferTypeEnum type = offer.GetType();
    const char* const kind = type == SpecialOfferTypeEnum::IAP     ? "store"
                             : type == SpecialOfferTypeEnum::Coins ? "coins"
                                                                   : "free";
    const auto metaData = offer.GetMetaData();
    const std::string price = type == SpecialOfferTypeEnum::IAP ? metaData->NewPrice.IapPriceNow
                              : type == SpecialOfferTypeEnum::Coins
                                  ? metaData->NewPrice.CoinPriceNow
                                  : "";
    // The "-" keeps the number of fields the same if there is no price. A valid free offer x that
    // isn't active and has 2 purchases left gives "offer x available free - 2".
    return Format("offer {0} {1} {2} {3} {4}", offer.FeatureInstanceId(), state, kind,
                  price.empty() ? "-" : price, offer.PurchasesLeft());
}

void SpecialOffersSystem::Print() const {
    for (const SpecialOffer& offer : offers.GetAllOffers()) {
        const std::string why = offer.GetValidationInfo();
        PrintLine(OfferLine(offer, why.empty()));
        if (!why.empty()) PrintLine(Format("why {0} {1}", offer.FeatureInstanceId(), why));
    }
    // An offer that was bought twice and not shown yet appears twice here.
    for (const std::string& id : featureManager_.GetFeatureTypeCustomData(handler).PendingPurchases)
        PrintLine("pending " + id);
}
