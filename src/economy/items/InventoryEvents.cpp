#include "InventoryEvents.h"

#include "analytics/events/EventClasses.h"
#include "economy/grants/GameItemsReceivedEvent.h"
#include "foundation/records/marks.h"

// ---------------------------------------------------------------- changes of the inventory
void BasicItemsChangedEvent::Members(MemberList& m) {
    m("TotalAmount", TotalAmount);
    m("ShopItemProduct", ShopItemProduct);
    BasicEvent::Members(m);
}

void ItemsChangedEvent::Members(MemberList& m) {
    m("ItemType", ItemType);
    BasicItemsChangedEvent::Members(m);
}

EventInfo CoinsReceivedEvent::Info() const {
    return {.name = "coinsReceived", .category = "Inventory"};
}

void CoinsReceivedEvent::Members(MemberList& m) {
    m("AmountReceived", AmountReceived);
    m("TransactionId", TransactionId);
    m("PurchaseSessionId", PurchaseSessionId);
    BasicItemsChangedEvent::Members(m);
}

EventInfo CoinsUsedEvent::Info() const { return {.name = "coinsUsed"}; }

void CoinsUsedEvent::Members(MemberList& m) {
    m("AmountUsed", AmountUsed);
    BasicItemsChangedEvent::Members(m);
}

EventInfo ItemsReceivedEvent::Info() const { return {.name = "itemsReceived"}; }

void ItemsReceivedEvent::Members(MemberList& m) {
    m("AmountReceived", AmountReceived);
    m("TransactionId", TransactionId);
    m("PurchaseSessionId", PurchaseSessionId);
    ItemsChangedEvent::Members(m);
}

EventInfo ItemsUsedEvent::Info() const { return {.name = "itemsUsed"}; }

void ItemsUsedEvent::Members(MemberList& m) {
    m("AmountUsed", AmountUsed);
    ItemsChangedEvent::Members(m);
}

EventInfo UnlimitedItemActivatedEvent::Info() const { return {.name = "unlimitedItemActivated"}; }

void UnlimitedItemActivatedEvent::Members(MemberList& m) {
    m("ItemType", ItemType);
    m("TimeUnlimited", TimeUnlimited, "seconds");
    m("CurrentlyActive", CurrentlyActive);
    m("TotalTimeUnlimited", TotalTimeUnlimited, "seconds");
    m("ShopItemProduct", ShopItemProduct);
    BasicEvent::Members(m);
}

// ---------------------------------------------------------------- merges
EventInfo ItemsAndCoinsReceivedFromCloudMergingEvent::Info() const {
    return {.name = "itemsAndCoinsReceivedFromCloudMerging"};
}

void ItemsAndCoinsReceivedFromCloudMergingEvent::Members(MemberList& m) {
    m("ItemType", ItemType);
    m("AmountReceived", AmountReceived);
    m("TotalAmount", TotalAmount);
    m("Context", Context);
    m("FlowLocation", FlowLocation);
    m("UserLives", UserLives);
    m("UserProgression", UserProgression);
    m("FacebookId", FacebookId, Mark::Personal);
    m("AppleId", AppleId, Mark::Personal);
}

void AddInventoryEvents(EventClasses& events) {
    events.Add<GameItemsReceivedEvent>();
    events.Add<CoinsReceivedEvent>();
    events.Add<CoinsUsedEvent>();
    events.Add<ItemsReceivedEvent>();
    events.Add<ItemsUsedEvent>();
    events.Add<UnlimitedItemActivatedEvent>();
    events.Add<ItemsAndCoinsReceivedFromCloudMergingEvent>();
}
