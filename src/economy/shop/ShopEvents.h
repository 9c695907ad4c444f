// Analytics events about purchases through IShop.
#pragma once
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;
struct Purchase;

// Holds what both events share. Info is left to the derived events, which differ in name and
// description.
struct ShopPurchaseEvent : AnalyticsEvent {
    // Allows an event to be created without a purchase, with its parameters not filled in yet.
    ShopPurchaseEvent() = default;
    ShopPurchaseEvent(const Purchase& purchase, const std::string& tag);
    RequiredParam<std::string> RewardPackageId, Tag, Reward, CurrencyType;
    void Members(MemberList& m) override;
};

struct ShopPurchaseStartedEvent : ShopPurchaseEvent {
    using ShopPurchaseEvent::ShopPurchaseEvent;
    EventInfo Info() const override;
};

struct ShopPurchaseCompletedEvent : ShopPurchaseEvent {
    using ShopPurchaseEvent::ShopPurchaseEvent;
    // Required, but not set by the constructor, so it has to be assigned before the event is
    // logged.
    RequiredParam<bool> DeferredPurchase;
    OptionalParam<std::string> PurchaseSessionId, TransactionId, IAPIdentifier;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

void AddShopEvents(EventClasses& events);
