/*
 * Turns the moments of an offer's life into analytics events. Each Log method of the reporter
 * builds one event on the stack, has a Fill overload set the shared fields, adds the event's own
 * field if there is one, and passes the event to IAnalytics. The Members methods pair each field
 * with its reported name and work from the derived class down to the base, while Info supplies the
 * event's name and category. The two base events only carry shared fields, so they are neither
 * named nor registered here.
 */
#include "SpecialOfferAnalytics.h"

#include "SpecialOffer.h"
#include "SpecialOfferSelection.h"
#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/records/type_name.h"
#include "foundation/time/date_helper.h"

static constexpr auto specialOffersCategory = "SpecialOffers";

// ---------------------------------------------------------------- events
void SpecialOfferBasicEvent::Members(MemberList& m) {
    m("FeatureInstanceId", FeatureInstanceId);
    m("SpecialOfferType", SpecialOfferType);
    m("AnalyticsId", AnalyticsId);
    m("GlobalCooldownTimestamp", GlobalCooldownTimestamp);
    m("Location", Location);
    BasicEvent::Members(m);
}

void SpecialOfferFlowStartedEvent::Members(MemberList& m) {
    m("FlowStartedReason", FlowStartedReason);
    SpecialOfferBasicEvent::Members(m);
}

void SpecialOfferDeactivatedEvent::Members(MemberList& m) {
    m("DeactivationReason", DeactivationReason);
    SpecialOfferBasicEvent::Members(m);
}

void SpecialOfferPurchaseBasicEvent::Members(MemberList& m) {
    m("OfferIndex", OfferIndex);
    m("PurchaseType", PurchaseType);
    m("IAPIdentifier", IAPIdentifier);
    m("CoinPrice", CoinPrice);
    m("Rewards", Rewards);
    SpecialOfferBasicEvent::Members(m);
}

void SpecialOfferBuyPurchasedEvent::Members(MemberList& m) {
    // A derived event lists its own fields and then hands over to its base. Here that gives
    // DeferredPurchase, the five purchase fields, the five offer fields and then those of
    // BasicEvent. Without the call to the base, all the inherited fields would be left out of the
    // list.
    m("DeferredPurchase", DeferredPurchase);
    SpecialOfferPurchaseBasicEvent::Members(m);
}

EventInfo SpecialOfferActivatedEvent::Info() const {
    return {.name = "specialOfferActivated", .category = specialOffersCategory};
}
EventInfo SpecialOfferFlowStartedEvent::Info() const {
    return {.name = "specialOfferFlowStarted", .category = specialOffersCategory};
}
EventInfo SpecialOfferDeactivatedEvent::Info() const {
    return {.name = "specialOfferDeactivated", .category = specialOffersCategory};
}
EventInfo SpecialOfferBuyStartedEvent::Info() const {
    return {.name = "specialOfferBuyStarted", .category = specialOffersCategory};
}
EventInfo SpecialOfferBuyPurchasedEvent::Info() const {
    return {.name = "specialOfferBuyPurchased", .category = specialOffersCategory};
}
EventInfo SpecialOfferBuyAbortedEvent::Info() const {
    return {.name = "specialOfferBuyAborted", .category = specialOffersCategory};
}

// A new concrete event needs a line here as well as its own Info.
void AddSpecialOfferEvents(EventClasses& classes) {
    classes.Add<SpecialOfferActivatedEvent>();
    classes.Add<SpecialOfferFlowStartedEvent>();
    classes.Add<SpecialOfferDeactivatedEvent>();
    classes.Add<SpecialOfferBuyStartedEvent>();
    classes.Add<SpecialOfferBuyPurchasedEvent>();
    classes.Add<SpecialOfferBuyAbortedEvent>();
}

// ---------------------------------------------------------------- reporting
PurchaseDescription::PurchaseDescription(const SpecialOffer& offer)
    : featureInstanceId(offer.FeatureInstanceId()),
      analyticsId(offer.GetAnalyticsId()),
      purchaseType(NameOfChoice(offer.GetType())),
      iapIdentifier(offer.GetIAPIdentifierNow()),
      coinPrice(offer.GetCoinPriceNow().value_or(0)),
      rewards(offer.GetCommaSeparatedRewardList()) {}

void SpecialOfferAnalyticsReporter::Fill(SpecialOfferBasicEvent& event,
                                         const std::string& featureInstanceId,
                                         std::string analyticsId, std::string location) const {
    event.FeatureInstanceId = featureInstanceId;
    // This is the handler's type, so it's the same for every offer. Whether an offer costs money,
    // coins or nothing is told by PurchaseType, which only the purchase events have.
    event.SpecialOfferType = std::string(SpecialOffersHandler::type);
    event.AnalyticsId = std::move(analyticsId);
    // This is when the cool-down began, not when it ends. The value is read at the time of
    // logging, so an event logged before a Reset reports the previous start. Reading it can also
    // lower the stored value to the server's time, although this method is const.
    event.GlobalCooldownTimestamp =
        DateHelper::GetDateTimeFromUnixTimestamp(coolDown_.GetCoolDownTimeStamp());
    event.Location = std::move(location);
}

void SpecialOfferAnalyticsReporter::Fill(SpecialOfferPurchaseBasicEvent& event,
                                         const PurchaseDescription& purchase) const {
    // A PurchaseDescription carries no location, so purchase events report the default one. The
    // events that are logged from a SpecialOffer report the offer's own.
    Fill(event, purchase.featureInstanceId, purchase.analyticsId,
         SpecialOffer::DEFAULT_OFFER_LOCATION);
    event.OfferIndex = 0;  // an offer has only one package
    event.PurchaseType = purchase.purchaseType;
    event.IAPIdentifier = purchase.iapIdentifier;
    // An offer without a readable coin price also reports 0, because PurchaseDescription replaces
    // an absent price with 0. PurchaseType is needed to tell the cases apart.
    event.CoinPrice = purchase.coinPrice;
    event.Rewards = purchase.rewards;
}

void SpecialOfferAnalyticsReporter::LogSpecialOfferFlowStarted(const SpecialOffer& offer,
                                                               FlowStartedReason reason) const {
    SpecialOfferFlowStartedEvent event;
    Fill(event, offer.FeatureInstanceId(), offer.GetAnalyticsId(), offer.GetLocation());
    // The choice is reported as text, so renaming an enumerator changes the reported data.
    event.FlowStartedReason = std::string(NameOfChoice(reason));
    analytics_.LogEvent(event);
}

void SpecialOfferAnalyticsReporter::LogSpecialOfferActivated(const SpecialOffer& offer) const {
    SpecialOfferActivatedEvent event;
    Fill(event, offer.FeatureInstanceId(), offer.GetAnalyticsId(), offer.GetLocation());
    analytics_.LogEvent(event);
}

void SpecialOfferAnalyticsReporter::LogSpecialOfferDeactivated(const std::string& featureInstanceId,
                                                               DeactivationReason reason) const {
    SpecialOfferDeactivatedEvent event;
    // The caller passes only an id here, not an offer, so the analytics id and the location are
    // sent as empty texts. FeatureInstanceId is what links this event to the offer's earlier ones.
    Fill(event, featureInstanceId, "", "");
    event.DeactivationReason = std::string(NameOfChoice(reason));
    analytics_.LogEvent(event);
}

void SpecialOfferAnalyticsReporter::LogSpecialOfferBuyStarted(
    const PurchaseDescription& purchase) const {
    SpecialOfferBuyStartedEvent event;
    Fill(event, purchase);
    analytics_.LogEvent(event);
}

void SpecialOfferAnalyticsReporter::LogSpecialOfferBuyPurchased(const PurchaseDescription& purchase,
                                                                bool deferred) const {
    SpecialOfferBuyPurchasedEvent event;
    Fill(event, purchase);
    // Fill doesn't know this field, so it has to be set here before the event is logged.
    event.DeferredPurchase = deferred;
    analytics_.LogEvent(event);
}

void SpecialOfferAnalyticsReporter::LogSpecialOfferBuyAborted(
    const PurchaseDescription& purchase) const {
    SpecialOfferBuyAbortedEvent event;
    Fill(event, purchase);
    analytics_.LogEvent(event);
}
