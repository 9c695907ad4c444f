// Analytics events about items that the player gets and uses.
#pragma once
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;

struct BasicItemsChangedEvent : BasicEvent {
    RequiredParam<int> TotalAmount;              // after the change
    RequiredParam<std::string> ShopItemProduct;  // the product, or another reason
    void Members(MemberList& m) override;
};

struct CoinsReceivedEvent : BasicItemsChangedEvent {
    RequiredParam<int> AmountReceived;
    OptionalParam<std::string> TransactionId, PurchaseSessionId;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct CoinsUsedEvent : BasicItemsChangedEvent {
    RequiredParam<int> AmountUsed;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct ItemsChangedEvent : BasicItemsChangedEvent {
    RequiredParam<std::string> ItemType;
    void Members(MemberList& m) override;
};

struct ItemsReceivedEvent : ItemsChangedEvent {
    RequiredParam<int> AmountReceived;
    OptionalParam<std::string> TransactionId, PurchaseSessionId;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct ItemsUsedEvent : ItemsChangedEvent {
    RequiredParam<int> AmountUsed;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

// Times are in seconds.
struct UnlimitedItemActivatedEvent : BasicEvent {
    RequiredParam<std::string> ItemType, ShopItemProduct;
    RequiredParam<int> TimeUnlimited, TotalTimeUnlimited;
    RequiredParam<bool> CurrentlyActive;  // it was unlimited before
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct ItemsAndCoinsReceivedFromCloudMergingEvent : AnalyticsEvent {
    RequiredParam<std::string> ItemType, Context, FlowLocation;
    RequiredParam<int> AmountReceived, TotalAmount, UserLives, UserProgression;
    OptionalParam<std::string> FacebookId, AppleId;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

void AddInventoryEvents(EventClasses& events);
