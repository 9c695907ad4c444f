/*
 * Builds the analytics events for a purchase and describes their parameters. The shared base
 * copies what it needs from the purchase on construction, while the completed event has further
 * parameters that its sender fills in afterwards. AddShopEvents registers both concrete events.
 */
#include "ShopEvents.h"

#include "Purchase.h"
#include "analytics/events/EventClasses.h"
#include "foundation/text/format.h"

// "Inventory.Coinx500,Inventory.BoosterBombx2"
static std::string ToRewardText(const GameItemsPackage& rewards) {
    std::string text;
    // The comma goes before every item but the first, which is recognised by the text still being
    // empty. A package without items gives an empty text.
    for (const GameItemAmount& item : rewards.items)
        text += Format("{0}{1}x{2}", text.empty() ? "" : ",", item.id.ToString(), item.amount);
    return text;
}

ShopPurchaseEvent::ShopPurchaseEvent(const Purchase& purchase, const std::string& tag)
    : RewardPackageId(purchase.Rewards.id),
      Tag(tag),
      Reward(ToRewardText(purchase.Rewards)),
      CurrencyType(purchase.PurchaseTypeName()) {}

void ShopPurchaseEvent::Members(MemberList& m) {
    m("RewardPackageId", RewardPackageId);
    m("Tag", Tag);
    m("Reward", Reward);
    m("CurrencyType", CurrencyType, "IAP, Coin or Free");
}

void ShopPurchaseCompletedEvent::Members(MemberList& m) {
    // Without this call the event would lose the four parameters that it shares with the started
    // event.
    ShopPurchaseEvent::Members(m);
    m("DeferredPurchase", DeferredPurchase);
    m("PurchaseSessionId", PurchaseSessionId);
    m("TransactionId", TransactionId);
    m("IAPIdentifier", IAPIdentifier);
}

EventInfo ShopPurchaseStartedEvent::Info() const {
    return {.name = "shopPurchaseStarted",
            .description = "This event is sent when a shop purchase is started."};
}

EventInfo ShopPurchaseCompletedEvent::Info() const {
    return {.name = "shopPurchaseCompleted",
            .description = "This event is sent when a shop purchase has completed."};
}

void AddShopEvents(EventClasses& events) {
    events.Add<ShopPurchaseStartedEvent>();
    events.Add<ShopPurchaseCompletedEvent>();
}
