// Analytics events about special offers: an offer begins or ends, is opened, and is bought or not.
#pragma once
#include "analytics/events/AnalyticsEvent.h"
#include "foundation/records/members.h"
#include "foundation/time/date.h"

class EventClasses;
class SpecialOffer;
class SpecialOffersGlobalCoolDown;
struct IAnalytics;

NAMED_ENUM(FlowStartedReason, Automatic, UserClick)
NAMED_ENUM(DeactivationReason, Expiration, RewardGiven, Debug)

struct SpecialOfferBasicEvent : BasicEvent {
    // These fields are common to all offer events. SpecialOfferAnalyticsReporter::Fill sets all
    // five, and a field added here needs a line both there and in Members.
    RequiredParam<std::string> FeatureInstanceId, SpecialOfferType, AnalyticsId;
    RequiredParam<DateTime> GlobalCooldownTimestamp;
    RequiredParam<std::string> Location;
    void Members(MemberList& m) override;
};

// It adds no fields, so the inherited Members is enough.
struct SpecialOfferActivatedEvent : SpecialOfferBasicEvent {
    EventInfo Info() const override;
};

struct SpecialOfferFlowStartedEvent : SpecialOfferBasicEvent {
    // Inside this struct the name means the field and hides the enum FlowStartedReason. The
    // reporter's methods are outside the struct, so there the plain name still means the enum.
    RequiredParam<std::string> FlowStartedReason;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct SpecialOfferDeactivatedEvent : SpecialOfferBasicEvent {
    RequiredParam<std::string> DeactivationReason;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

// Holds what the three purchase events share. It doesn't override Info, as each of those events
// has a name of its own.
struct SpecialOfferPurchaseBasicEvent : SpecialOfferBasicEvent {
    RequiredParam<int> OfferIndex;
    RequiredParam<std::string> PurchaseType, IAPIdentifier;
    RequiredParam<int> CoinPrice;
    RequiredParam<std::string> Rewards;
    void Members(MemberList& m) override;
};

struct SpecialOfferBuyStartedEvent : SpecialOfferPurchaseBasicEvent {
    EventInfo Info() const override;
};

struct SpecialOfferBuyPurchasedEvent : SpecialOfferPurchaseBasicEvent {
    RequiredParam<bool> DeferredPurchase;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct SpecialOfferBuyAbortedEvent : SpecialOfferPurchaseBasicEvent {
    EventInfo Info() const override;
};

void AddSpecialOfferEvents(EventClasses& classes);

// Describes a purchase for analytics. A copy, because the offer may end while it's being bought.
struct PurchaseDescription {
    // Reads the price and the rewards as they are at this moment. Create it before the purchase
    // begins and use the same object for the start and the outcome, so that both events agree.
    explicit PurchaseDescription(const SpecialOffer& offer);
    std::string featureInstanceId, analyticsId, purchaseType, iapIdentifier;
    // 0 if the offer has no readable coin price.
    int coinPrice;
    std::string rewards;
};

// Keeps references to both services, so they must outlive the reporter.
class SpecialOfferAnalyticsReporter {
public:
    SpecialOfferAnalyticsReporter(IAnalytics& analytics, SpecialOffersGlobalCoolDown& coolDown)
        : analytics_(analytics), coolDown_(coolDown) {}

    void LogSpecialOfferFlowStarted(const SpecialOffer& offer, FlowStartedReason reason) const;
    void LogSpecialOfferActivated(const SpecialOffer& offer) const;
    void LogSpecialOfferDeactivated(const std::string& featureInstanceId,
                                    DeactivationReason reason) const;
    void LogSpecialOfferBuyStarted(const PurchaseDescription& purchase) const;
    void LogSpecialOfferBuyPurchased(const PurchaseDescription& purchase, bool deferred) const;
    void LogSpecialOfferBuyAborted(const PurchaseDescription& purchase) const;

private:
    // The last two texts are taken by value because they are moved into the event.
    void Fill(SpecialOfferBasicEvent& event, const std::string& featureInstanceId,
              std::string analyticsId, std::string location) const;
    void Fill(SpecialOfferPurchaseBasicEvent& event, const PurchaseDescription& purchase) const;

    IAnalytics& analytics_;
    // Not const, because reading the time stamp may also adjust the stored one.
    SpecialOffersGlobalCoolDown& coolDown_;
};
