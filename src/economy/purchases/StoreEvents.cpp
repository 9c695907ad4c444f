#include "StoreEvents.h"

#include "analytics/events/EventClasses.h"
#include "economy/store/InAppProduct.h"

PurchaseBasicEvent::PurchaseBasicEvent(const std::string& purchaseSessionId,
                                       const InAppProduct& product)
    : PurchaseSessionId(purchaseSessionId),
      ProductId(product.Identifier()),
      Price(product.GetIntConvertedKorvaneInfoPrice()),
      LocalCurrencyCode(product.GetCurrencyCode()),
      LocalPrice(product.GetParsedLocalPrice()) {}

void PurchaseBasicEvent::Members(MemberList& m) {
    m("PurchaseSessionId", PurchaseSessionId);
    m("ProductId", ProductId);
    m("Price", Price);
    m("LocalCurrencyCode", LocalCurrencyCode);
    m("LocalPrice", LocalPrice);
}

void PurchaseFailedEvent::Members(MemberList& m) {
    PurchaseBasicEvent::Members(m);
    m("Error", Error);
}

void PurchaseSucceededEvent::Members(MemberList& m) {
    PurchaseBasicEvent::Members(m);
    m("TransactionId", TransactionId);
}

void PurchaseDeferredEvent::Members(MemberList& m) {
    PurchaseSucceededEvent::Members(m);
    m("NumObservers", NumObservers);
}

void PurchaseSuccessfulUnknownIdentifier::Members(MemberList& m) {
    m("ProductId", ProductId);
    m("PurchaseSessionId", PurchaseSessionId);
    m("TransactionId", TransactionId);
    m("TransactionData", TransactionData);
}

EventInfo PurchaseStartedEvent::Info() const { return {.name = "purchaseStarted"}; }
EventInfo PurchaseFailedEvent::Info() const { return {.name = "purchaseFailed"}; }
EventInfo PurchaseCancelledEvent::Info() const { return {.name = "purchaseCancelled"}; }
EventInfo PurchaseSucceededEvent::Info() const { return {.name = "purchaseSucceeded"}; }
EventInfo PurchaseDeferredEvent::Info() const { return {.name = "purchaseDeferred"}; }
EventInfo PurchaseSuccessfulUnknownIdentifier::Info() const {
    return {.name = "purchaseSuccessfulUnknownIdentifier"};
}

void AddStoreEvents(EventClasses& events) {
    events.Add<PurchaseStartedEvent>();
    events.Add<PurchaseFailedEvent>();
    events.Add<PurchaseCancelledEvent>();
    events.Add<PurchaseSucceededEvent>();
    events.Add<PurchaseDeferredEvent>();
    events.Add<PurchaseSuccessfulUnknownIdentifier>();
}
