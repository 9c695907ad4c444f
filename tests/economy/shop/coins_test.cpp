/*
 * Buys with coins through CoinPurchaseHandler and a provider that can add coins while the purchase
 * is running. The provider is asked when the balance is below the price; afterwards the balance
 * either covers the price, which is taken, or the coins are left alone. A last block checks how
 * coin prices are written and divided among items.
 */
#include "economy/items/OwnedItems.h"
#include "economy/shop/CoinPurchasingSystem.h"
#include "economy/shop/IShop.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"

#include <gtest/gtest.h>

// Checks whether the purchase succeeds, and how many coins are left.
TEST(CoinPurchases, ShopOpensIfCoinsAreMissing) {
    struct Bank : ICoinPurchaseProvider {
        Routine TryGetMoreCoins(const CoinPurchase&) override {
            asked = true;
            inventory.Add("Coin", gives, "Shop");
            co_yield NextStep;
        }
        explicit Bank(IInventoryService& inventory) : inventory(inventory) {}
        IInventoryService& inventory;
        int gives = 0;
        bool asked = false;
    };
    // With 100 coins, a price of 150 and 500 from the bank, 100 + 500 - 150 leaves 450. With 49
    // the balance is 149, one short, so the purchase fails and the added coins stay.
    const struct {
        int has, price, bankGives;
        bool asksBank, succeeds;
        int left;
    } cases[] = {
        {150, 150, 0, false, true, 0},   {100, 150, 500, true, true, 450},
        {100, 150, 0, true, false, 100}, {100, 150, 49, true, false, 149},
        {0, 0, 0, false, true, 0},
    };
    for (const auto& c : cases) {
        OwnedItems owned;
        owned.inventory.Set("Coin", c.has, {});
        Bank bank(owned.inventory);
        bank.gives = c.bankGives;
        CoinPurchaseHandler handler(owned.inventory, bank);
        const CoinPurchase purchase(c.price, {});
        const EnumeratorResult<CompletedPurchaseResult> result;
        Fiber buying(handler.Purchase(purchase, "Quay", result), FiberBucket::Manual);
        buying.StepUntilTerminated();
        EXPECT_EQ(result.value.Success, c.succeeds) << c.has;
        EXPECT_EQ(bank.asked, c.asksBank) << c.has;
        EXPECT_EQ(owned.inventory.GetAmount("Coin"), c.left) << c.has;
    }
    const CoinPurchasePriceFormatterSource prices;
    const CoinPurchase two(9000, {.items = {{{"", "Bomb"}, 1}, {{"", "Rocket"}, 2}}});
    EXPECT_EQ(prices.GetFormattedPrice(two), "9000");
    // 9000 is divided by the summed amounts, 1 + 2, not by the two entries.
    EXPECT_EQ(prices.GetPricePerItem(two), 3000);
}
