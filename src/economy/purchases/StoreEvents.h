// Analytics events about purchases. The PurchaseSessionId connects the events of one purchase.
#pragma once
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;
class InAppProduct;

struct PurchaseBasicEvent : AnalyticsEvent {
    PurchaseBasicEvent() = default;
    PurchaseBasicEvent(const std::string& purchaseSessionId, const InAppProduct& product);
    RequiredParam<std::string> PurchaseSessionId, ProductId;
    RequiredParam<int> Price;  // in cents, as configured
    OptionalParam<std::string> LocalCurrencyCode;
    OptionalParam<double> LocalPrice;
    void Members(MemberList& m) override;
};

struct PurchaseStartedEvent : PurchaseBasicEvent {
    using PurchaseBasicEvent::PurchaseBasicEvent;
    EventInfo Info() const override;
};

struct PurchaseFailedEvent : PurchaseBasicEvent {
    using PurchaseBasicEvent::PurchaseBasicEvent;
    RequiredParam<std::string> Error;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct PurchaseCancelledEvent : PurchaseFailedEvent {
    using PurchaseFailedEvent::PurchaseFailedEvent;
    EventInfo Info() const override;
};

struct PurchaseSucceededEvent : PurchaseBasicEvent {
    using PurchaseBasicEvent::PurchaseBasicEvent;
    RequiredParam<std::string> TransactionId;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct PurchaseDeferredEvent : PurchaseSucceededEvent {
    using PurchaseSucceededEvent::PurchaseSucceededEvent;
    RequiredParam<int> NumObservers;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct PurchaseSuccessfulUnknownIdentifier : AnalyticsEvent {
    RequiredParam<std::string> ProductId, PurchaseSessionId, TransactionId, TransactionData;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

void AddStoreEvents(EventClasses& events);
