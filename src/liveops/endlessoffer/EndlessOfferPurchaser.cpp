/*
 * Sells one box of the endless offer at a time and reports the sale to analytics. Buy starts a
 * fiber that checks the box, builds the purchase that fits its way of payment, waits for the shop,
 * and on success logs the claim and moves the offer to the next box. The box is passed by value
 * along this path, so the price, the rewards and the position stay those the caller handed in. The
 * outcome reaches the caller through the EnumeratorResult, which is set to NotInitiated first and
 * to success or failure at the end.
 */
#include "EndlessOfferPurchaser.h"

#include "EndlessOffer.h"
#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "economy/grants/IGivableItems.h"
#include "economy/shop/IShop.h"
#include "economy/shop/Purchase.h"
#include "economy/store/IProducts.h"
#include "economy/store/InAppProduct.h"
#include "foundation/log/log.h"
#include "foundation/records/json_serializer.h"

using PaidBy = EndlessOfferTierPurchaseType;
static constexpr LogCategory endlessOfferLog{"EndlessOffer"};

// ---------------------------------------------------------------- analytics
EventInfo EndlessOfferRewardClaimedEvent::Info() const {
    return {.name = "endlessOfferClaimed",
            .category = "EndlessOffer",
            .description =
                "The Endless offer reward claimed event is triggered when we claim a free reward "
                "or buy a premium reward."};
}

void EndlessOfferRewardClaimedEvent::Members(MemberList& m) {
    m("FeatureInstanceId", FeatureInstanceId, "The scheduled feature instance.");
    m("Rewards", Rewards, "The list of rewards.");
    m("RewardNumber", RewardNumber, "The reward number (progress).");
    m("Paid", Paid, "True if the offer was purchased through IAP.");
    m("PaidWithCoins", PaidWithCoins, "True if the offer was bought with coins.");
    m("Cost", Cost, "Cost of the offer (in coins or cents).");
    m("ProductId", ProductId, "Iap identifier.");
    BasicEvent::Members(m);
}

void AddEndlessOfferEvents(EventClasses& classes) { classes.Add<EndlessOfferRewardClaimedEvent>(); }

// Encodes the package as JSON text, because the event's Rewards parameter is a string.
static std::string TextOf(const GameItemsPackage& package) {
    std::vector<Json> items;
    for (const GameItemAmount& item : package.items)
        items.push_back(Json::Table({{"Id", ToText(item.id)}, {"Amount", item.amount}}));
    return JsonSerializer::Encode(
        Json::Table({{"Id", package.id}, {"Items", Json::List(std::move(items))}}));
}

void EndlessOfferPurchaser::LogRewardClaimed(const EndlessOfferBox& box,
                                             const std::string& packageId) const {
    EndlessOfferRewardClaimedEvent event;
    event.FeatureInstanceId = box.featureId;
    // Built from the tier and not from the purchase, so the progress item that PurchaseOf adds to
    // IAP boxes doesn't show up among the rewards.
    event.Rewards = TextOf({packageId, box.tier.Rewards});
    event.RewardNumber = box.progress;
    event.Paid = box.tier.PurchaseType == PaidBy::IAP;
    event.PaidWithCoins = box.tier.PurchaseType == PaidBy::Coin;
    event.Cost = GetPrice(box.tier);
    // For coins, PurchaseTypeData holds the price and not a product's key, so it's left out here.
    event.ProductId = box.tier.PurchaseType == PaidBy::Coin ? "" : box.tier.PurchaseTypeData;
    services_.analytics.LogEvent(event);
}

// Gives 0 for free boxes, but also for a coin price that can't be read and for a product that
// isn't found. So 0 alone doesn't prove that a box is free.
int EndlessOfferPurchaser::GetPrice(const EndlessOfferWidgetTierData& tier) const {
    if (tier.PurchaseType == PaidBy::Coin) return tier.CoinPrice().value_or(0);
    const auto product = tier.PurchaseType == PaidBy::IAP
                             ? services_.products.GetProductFromIdentifier(
                                   InAppProductKorvaneInfo::FullIdentifier(tier.PurchaseTypeData))
                             : nullptr;
    return product ? product->GetIntConvertedKorvaneInfoPrice() : 0;
}

// ---------------------------------------------------------------- selling
bool EndlessOfferPurchaser::CanBeBought(const EndlessOfferBox& box) {
    const EndlessOfferWidgetTierData& tier = box.tier;
    // The price is checked first, and the rewards only if it's fine, so one reason is reported at
    // a time. An empty text means that nothing is wrong.
    const std::string why =
        tier.PurchaseType == PaidBy::Coin && !tier.CoinPrice()
            ? Format("the price in coins must be a number, not \"{0}\"", tier.PurchaseTypeData)
            : services_.givable.FindProblem(tier.Rewards);
    if (why.empty()) return true;
    const std::string text =
        Format("Box {0} of {1} can't be bought: {2}", box.progress, box.featureId, why);
    // insert tells whether the text is new. It contains the position, the run and the reason, so
    // the same box is logged again if the reason changes.
    if (loggedProblems_.insert(text).second) Log::Error(endlessOfferLog, "{0}", text);
    return false;
}

static std::unique_ptr<const Purchase> PurchaseOf(const EndlessOfferBox& box) {
    const EndlessOfferWidgetTierData& tier = box.tier;
    // A copy of the rewards, so adding the progress item below leaves the box's own list as it
    // was.
    GameItemsPackage rewards{.items = tier.Rewards};
    switch (tier.PurchaseType) {
        case PaidBy::IAP:
            // The box at position 2 gets an item with amount 3. Coin and free boxes get no such
            // item and rely on Run to move on.
            rewards.items.push_back(EndlessOffer::CreateProgressItem(box.featureId, box.progress));
            return std::make_unique<IAPPurchase>(tier.PurchaseTypeData, std::move(rewards));
        case PaidBy::Coin:
            // value() throws if the price can't be read. Run calls CanBeBought first, which turns
            // such boxes away.
            return std::make_unique<CoinPurchase>(tier.CoinPrice().value(), std::move(rewards));
        case PaidBy::Free: break;
    }
    // Free boxes get here through the break, since the other two cases return. They are named
    // after their run and position.
    auto present = std::make_unique<FreePurchase>(std::move(rewards));
    present->CommonName = Format("{0} {1}", box.featureId, box.progress);
    return present;
}

// IsPaidFor in SeasonPassItems.cpp recognises paid boxes by the beginning of this tag. Otherwise, a
// season pass whose payment arrives between two seasons would be lost.
static std::string AnalyticsTagOf(const EndlessOfferBox& box) {
    const char* const kind = box.tier.PurchaseType == PaidBy::IAP    ? "IAP"
                             : box.tier.PurchaseType == PaidBy::Coin ? "Coin"
                                                                     : "Free";
    // The box at position 3 that costs money gives "EndlessOffer_IAP_Tier3". The number counts
    // from 0, like progress.
    return Format("EndlessOffer_{0}_Tier{1}", kind, box.progress);
}

void EndlessOfferPurchaser::Buy(EndlessOfferBox box,
                                EnumeratorResult<EndlessOfferPurchaseState> result) {
    // During another purchase, the call is dropped and result stays untouched, so a caller that
    // waits for a new state should check IsBuying first.
    if (!IsBuying()) fiber_.Start(Run(std::move(box), result));
}

// The purchase and the new position happen in the same frame, so either both are saved or neither.
Routine EndlessOfferPurchaser::Run(EndlessOfferBox box,
                                   EnumeratorResult<EndlessOfferPurchaseState> result) {
    result.value = EndlessOfferPurchaseState::NotInitiated;
    // The shop fills this in. If CanBeBought says no, it keeps its default, and the last statement
    // takes the outcome from that.
    const EnumeratorResult<PurchaseResult> bought;
    if (CanBeBought(box)) {
        // Held in this routine until the end, because the shop gets a reference to it and the
        // routine is suspended while the shop works.
        const auto purchase = PurchaseOf(box);
        co_yield services_.shop.Purchase(*purchase, AnalyticsTagOf(box), bought);
        if (bought.value.Success) {
            LogRewardClaimed(box, purchase->Rewards.id);
            // For an IAP box, the progress item may already have moved the offer on. AdvanceFrom
            // then finds another position and does nothing, so the box counts once.
            endlessOffer_.AdvanceFrom(box.featureId, box.progress);
        }
    }
    // Written last, so whoever sees SuccessfulPurchase also finds the claim logged and the
    // position updated.
    result.value = bought.value.Success ? EndlessOfferPurchaseState::SuccessfulPurchase
                                        : EndlessOfferPurchaseState::FailedPurchase;
}
