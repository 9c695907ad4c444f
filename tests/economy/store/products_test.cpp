/*
 * Follows products from the configuration to their confirmation by the store. A configuration
 * defines the products, and a store report decides which of them can be found by full identifier.
 * ProductUpdater fetches that report in a fiber, refuses a second update meanwhile, and lets
 * purchases wait for the running one. Where both sides give a title, the store's wins.
 */
#include "economy/store/Products.h"

#include "economy/store/DevelopmentStore.h"
#include "economy/store/IAPConfig.h"
#include "economy/store/ProductUpdater.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"

#include <gtest/gtest.h>

namespace {
using Info = InAppProductKorvaneInfo;

IAPConfig Selling(std::initializer_list<const char*> keys) {
    IAPConfig config;
    for (const char* key : keys) {
        Info& info = config.InAppProducts.emplace_back();
        info.Identifier = key;
        info.Title = std::string("our ") + key;
        info.Price = 19.99;
    }
    return config;
}

ProductStoreInfo Known(const char* key, const char* price = "") {
    return {.ProductIdentifier = Info::FullIdentifier(key), .Price = price, .CurrencyCode = "EUR"};
}

// "a b / b ": the configured products, and those that the store has confirmed.
std::string ListProducts(const Products& products) {
    std::string configured, ready;
    for (const auto& product : products.GetConfigDefinedProducts()) {
        const std::string key = product->KorvaneInfo.Identifier + " ";
        configured += key;
        // key ends with the space used for printing, which has to be cut off before the lookup.
        if (products.GetProductFromIdentifier(Info::FullIdentifier(key.substr(0, key.size() - 1))))
            ready += key;
    }
    return configured + "/ " + ready;
}
}  // namespace

TEST(Products, OnlyWhatTheStoreHasConfirmedIsFound) {
    Products products;
    int updates = 0;
    const Connection updated = products.StoreProductsUpdated.Connect([&] { ++updates; });
    products.UpdateFromConfig(Selling({"a", "b", ""}));
    // The second space belongs to the product with the empty key, which is configured but isn't
    // confirmed by the report below.
    EXPECT_EQ(ListProducts(products), "a b  / ");
    products.UpdateFromStoreInfo({Known("x"), Known(""), Known("b"), Known("b", "1.5")});
    EXPECT_EQ(ListProducts(products), "a b  / b ");
    const auto b = products.GetProductFromIdentifier(Info::FullIdentifier("b"));
    EXPECT_EQ(b->GetParsedLocalPrice(), 1.5) << "the later of two records wins";

    // Neither a report of unknown products nor an empty configuration counts as an update, so the
    // count stays at 1.
    products.UpdateFromStoreInfo({Known("x")});
    products.UpdateFromConfig({});
    EXPECT_EQ(ListProducts(products), "a b  / b ") << "answers without our products change nothing";
    EXPECT_EQ(updates, 1);

    IAPConfig dearer = Selling({"b", "c"});
    // b was fetched before this configuration. The update has to change the existing object, not
    // replace it, for that pointer to show 120.
    dearer.InAppProducts[0].OnSale = {.Amount = 120};
    products.UpdateFromConfig(dearer);
    EXPECT_EQ(b->Amount(), 120) << "all code shares one object";
    products.UpdateFromConfig(Selling({"c"}));
    EXPECT_TRUE(products.GetProductFromIdentifier(b->Identifier()))
        << "until the store's next report";
    // This report names a configured product, so it counts and replaces the earlier confirmations;
    // b isn't in it and is gone.
    products.UpdateFromStoreInfo({Known("c")});
    EXPECT_FALSE(products.GetProductFromIdentifier(b->Identifier()));
}

TEST(Products, StoresPricesAndNamesWin) {
    InAppProduct product(Selling({"a"}).InAppProducts[0]);
    EXPECT_EQ(product.Title(), "our a");
    // 19.99 has no exact binary form and is stored slightly too small, so a hundred times it falls
    // just below 1999.
    EXPECT_EQ(product.GetIntConvertedKorvaneInfoPrice(), 1998);  // rounded down
    EXPECT_EQ(product.GetParsedLocalPrice(), 0);
    EXPECT_EQ(product.GetCurrencyCode(), "");
    product.StoreInfo = {.Title = "theirs", .Price = "9.99", .CurrencyCode = "EUR"};
    EXPECT_EQ(product.Title() + product.GetCurrencyCode(), "theirsEUR");
    EXPECT_EQ(product.GetParsedLocalPrice(), 9.99);
    // A decimal comma can't be parsed, and the result is 0, not 9.
    product.StoreInfo->Price = "9,99";
    EXPECT_EQ(product.GetParsedLocalPrice(), 0);

    // The last part of the bundle is dropped if it ends in the store name, even as the tail of a
    // longer word such as mygoogle. Without a store name the bundle is kept whole.
    const struct {
        const char *bundle, *store, *prefix;
    } cases[] = {{"org.sample.game.google", "google", "org.sample.game.iap."},
                 {"org.sample.game", "google", "org.sample.game.iap."},
                 {"org.sample.mygoogle", "google", "org.sample.iap."},
                 {"org.sample.google", "", "org.sample.google.iap."}};
    for (const auto& c : cases) EXPECT_EQ(Info::GetIdentifierPrefix(c.bundle, c.store), c.prefix);
}

TEST(Products, CallersWaitForARunningUpdate) {
    FiberCtrl::Begin();
    Products products;
    products.UpdateFromConfig(Selling({"a"}));
    DevelopmentStore store(products);
    ProductUpdater updater(store, products);
    const EnumeratorResult<StoreResult> first, second, third;
    Fiber update(updater.UpdateProducts(first));
    // A new fiber runs at once up to its first yield, so the refusal is there before any Step.
    Fiber refused(updater.UpdateProducts(second));
    EXPECT_EQ(second.value.Error, "Is already in progress of updating products.");
    // Unlike the second update, this caller isn't refused: it waits and succeeds together with the
    // first.
    Fiber purchase(updater.EnsureStoreProductsIsReceived(15, third));
    EXPECT_FALSE(purchase.IsTerminated());
    for (int i = 0; i < 3; ++i) FiberCtrl::Step();
    EXPECT_TRUE(first.value.Succeeded && third.value.Succeeded);
    EXPECT_EQ(ListProducts(products), "a / a ");
    FiberCtrl::AbandonAll();
}
