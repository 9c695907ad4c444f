/*
 * Takes purchases through PurchasingSystem with recorded analytics and a fixture that acts as both
 * distributor and price source. A purchase is logged as started and handed to the handler for its
 * type; if it is paid, the rewards are distributed and the handler is told. Handlers and price
 * sources are registered by the type of purchase they serve. The last test reads a purchase from
 * JSON.
 */
#include "analytics/events/RecordingAnalytics.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "economy/shop/PurchasingSystem.h"
#include "economy/shop/ShopEvents.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/records/json_text.h"
#include "foundation/text/format.h"

#include <gtest/gtest.h>

void RegisterShopClasses();

namespace {
struct Favour : Purchase {
    using Purchase::Purchase;
    std::string_view PurchaseTypeName() const override { return "Favour"; }
};

// Collects the payment, or refuses if isKind is false.
struct Friend : IPurchaseHandler {
    const std::type_info& PurchaseType() const override { return typeid(Favour); }
    Routine Purchase(const ::Purchase&, std::string,
                     EnumeratorResult<CompletedPurchaseResult> result) override {
        result.value.Success = isKind;
        co_yield NextStep;
    }
    void OnRewardsGranted(const CompletedPurchaseResult&) override { told += "thanks "; }
    explicit Friend(std::string& told) : told(told) {}
    std::string& told;
    bool isKind = true;
};

struct ShopTest : testing::Test, IGameItemsDistributor, IPurchasePriceFormatterSource {
    void Distribute(const GameItemsDistributionPackage& grant) override {
        told += Format("{0} items for {1} ", grant.package.items.size(), grant.descriptionOfOrigin);
    }
    const std::type_info& PurchaseType() const override { return typeid(Favour); }
    std::string GetFormattedPrice(const Purchase&) const override { return "a smile"; }
    float GetPrice(const Purchase&) const override { return 9; }
    float GetPricePerItem(const Purchase& purchase) const override {
        return PricePerItem(9, purchase);
    }

    bool Buy(const Purchase& purchase) {
        const EnumeratorResult<PurchaseResult> result;
        Fiber fiber(FiberBucket::Manual);
        // The fiber is in the Manual bucket, so the loop below drives it to its end. An exception
        // from the purchase leaves through Buy, where EXPECT_THROW can see it.
        fiber.Start(shop.shop.Purchase(purchase, "Quay", result));
        while (fiber.Step()) continue;
        return result.value.Success;
    }

    std::string told;
    RecordingAnalytics analytics{AddShopEvents};
    // Built from analytics, so it must stay declared below it: members are initialised in order of
    // declaration.
    PurchasingSystem shop{*this, analytics};
    Friend helper{told};
    // The bomb appears twice: the list counts as 3 items, the amounts sum to 505, and a lookup by
    // id finds the first 2.
    const GameItemsPackage goods{
        .id = "P", .items = {{{"Inventory", "Coin"}, 500}, {{"", "Bomb"}, 2}, {{"", "Bomb"}, 3}}};
};
}  // namespace

TEST_F(ShopTest, GrantsWhatWasPaidFor) {
    EXPECT_TRUE(Buy(FreePurchase(goods)));
    EXPECT_EQ(std::exchange(told, ""), "3 items for Quay ");
    const std::string common =
        " RewardPackageId=P Tag=Quay Reward=Inventory.Coinx500,.Bombx2,.Bombx3";
    EXPECT_EQ(analytics.Text(), "shopPurchaseStarted" + common + " CurrencyType=Free\n" +
                                    "shopPurchaseCompleted" + common +
                                    " CurrencyType=Free DeferredPurchase=false\n");

    EXPECT_THROW(Buy(Favour(goods)), std::exception) << "there is no handler for it";
    // The start is logged before the missing handler is noticed, so there is no completion. Text
    // gives what was logged since it was last read.
    EXPECT_EQ(analytics.Text(), "shopPurchaseStarted" + common + " CurrencyType=Favour\n");
    shop.purchaseHandlersRegistry.RegisterPurchaseHandler(helper);
    EXPECT_THROW(shop.purchaseHandlersRegistry.RegisterPurchaseHandler(helper),
                 std::invalid_argument);
    EXPECT_TRUE(Buy(Favour(goods)));
    // The rewards go out before the handler hears of them.
    EXPECT_EQ(std::exchange(told, ""), "3 items for Quay thanks ");
    helper.isKind = false;
    EXPECT_FALSE(Buy(Favour(goods)));
    EXPECT_EQ(told, "");
}

TEST_F(ShopTest, PricesComeFromTheKindOfPurchase) {
    IPurchasePriceFormatter& prices = shop.purchasePriceFormatter;
    prices.RegisterPriceFormatter(*this);
    EXPECT_THROW(prices.RegisterPriceFormatter(*this), std::logic_error);
    EXPECT_EQ(prices.GetFormattedPrice(Favour(goods)), "a smile");
    EXPECT_EQ(prices.GetPricePerItem(Favour(goods)), 9.f / 505);
    // Without items the price is returned whole instead of being divided by zero.
    EXPECT_EQ(prices.GetPricePerItem(Favour()), 9);
    // No source is registered for FreePurchase, which yields empty text and 0, not an exception.
    EXPECT_EQ(prices.GetFormattedPrice(FreePurchase(goods)), "");
    EXPECT_EQ(prices.GetPrice(FreePurchase(goods)), 0);
    EXPECT_EQ(FreePurchase(goods).Amount({"", "Bomb"}), 2) << "only the first entry counts";
}

TEST(Purchase, DocumentsNameItsKind) {
    // Must come before decoding, since the name in _type_ has to be matched to a C++ class.
    RegisterShopClasses();
    const auto read = JsonSerializer::Decode<std::unique_ptr<Purchase>>(
        R"({"_type_":"IAPPurchase","IAPIdentifier":"coins1","Rewards":{"items":[{"id":"Inventory.Coin","amount":500}]}})");
    ASSERT_TRUE(read && *read);
    const auto& purchase = dynamic_cast<const IAPPurchase&>(**read);
    EXPECT_EQ(purchase.IAPIdentifier, "coins1");
    EXPECT_EQ(purchase.Amount({"Inventory", "Coin"}), 500);
    // The prefix depends on the bundle and the store, so only the ending is checked.
    EXPECT_TRUE(purchase.FullIAPIdentifier().ends_with(".iap.coins1"));
    EXPECT_EQ(IAPPurchase().FullIAPIdentifier(), "");
}
