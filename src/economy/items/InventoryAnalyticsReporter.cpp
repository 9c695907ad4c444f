#include "InventoryAnalyticsReporter.h"

#include "InventoryEvents.h"
#include "InventoryItem.h"
#include "analytics/events/IAnalytics.h"
#include "analytics/events/IExternalAnalytics.h"

namespace {
template <class Event> Event MakeChangeEvent(int totalAmount, const ItemChangeInfo& info) {
    Event event;
    event.TotalAmount = totalAmount;
    event.ShopItemProduct = *info.productOrCause;
    if constexpr (requires { event.ItemType; }) event.ItemType = info.item;
    if constexpr (requires { event.AmountUsed; }) {
        event.AmountUsed = -info.changeByAmount;
    } else {
        event.AmountReceived = info.changeByAmount;
        event.TransactionId = info.transactionId;
        event.PurchaseSessionId = info.purchaseSessionId;
    }
    return event;
}
}  // namespace

void InventoryAnalyticsReporter::HandleInventoryChanged(int totalAmount,
                                                        const ItemChangeInfo& info) {
    if (!info.productOrCause || info.changeByAmount == 0) return;
    const bool used = info.changeByAmount < 0;
    if (info.item != InventoryItem::Coin) {
        if (used)
            analytics_.LogEvent(MakeChangeEvent<ItemsUsedEvent>(totalAmount, info));
        else
            analytics_.LogEvent(MakeChangeEvent<ItemsReceivedEvent>(totalAmount, info));
    } else if (used) {
        analytics_.LogEvent(MakeChangeEvent<CoinsUsedEvent>(totalAmount, info));
        externalAnalytics_.Track("coins_used", {info.changeByAmount});
    } else {
        analytics_.LogEvent(MakeChangeEvent<CoinsReceivedEvent>(totalAmount, info));
    }
}

void InventoryAnalyticsReporter::HandleUnlimitedItemAdded(const ItemChangeInfo& info,
                                                          int previousTimeLeft) {
    UnlimitedItemActivatedEvent event;
    event.ItemType = info.item;
    event.TimeUnlimited = info.changeByAmount;
    event.CurrentlyActive = previousTimeLeft > 0;
    event.TotalTimeUnlimited = previousTimeLeft + info.changeByAmount;
    event.ShopItemProduct = info.productOrCause;
    analytics_.LogEvent(event);
}

void InventoryAnalyticsReporter::HandleInventoryMergedFromCloud(int totalAmount,
                                                                const ItemChangeInfo& info) {
    const AnalyticsUserData user = userData_.GetUserData();
    ItemsAndCoinsReceivedFromCloudMergingEvent event;
    event.ItemType = info.item;
    event.AmountReceived = info.changeByAmount;
    event.TotalAmount = totalAmount;
    event.Context = user.context;
    event.FlowLocation = user.flowLocation;
    event.UserLives = user.userLives;
    event.UserProgression = user.userProgression;
    event.FacebookId = user.facebookId;
    event.AppleId = user.appleId;
    analytics_.LogEvent(event);
}
