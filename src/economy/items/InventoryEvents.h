// What analytics hears of the things that the player gets and uses.
#pragma once
#include "GameItemId.h"
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;

struct GameItemsReceivedEvent : AnalyticsEvent {
    GameItemsReceivedEvent() = default;
    GameItemsReceivedEvent(std::string packageId, const GameItemAmount& item)
        : PackageId(std::move(packageId)),
          Domain(item.id.domain),
          Item(item.id.item),
          Amount(item.amount) {}
    RequiredParam<std::string> PackageId, Domain, Item;
    RequiredParam<int> Amount;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct BasicItemsChangedEvent : BasicEvent {
    RequiredParam<int> TotalAmount;              // held from now on
    RequiredParam<std::string> ShopItemProduct;  // or another reason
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
    RequiredParam<bool> CurrentlyActive;  // it was already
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
