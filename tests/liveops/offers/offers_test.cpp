// Special offers, without their views: which one begins, which one opens, and what is saved.
#include "analytics/events/RecordingAnalytics.h"
#include "cloud/prerequisites/PrerequisitesFacade.h"
#include "cloud/prerequisites/UrlCacher.h"
#include "cloud/themes/AssetSyncEvents.h"
#include "diagnostics/GivenConfig.h"
#include "economy/grants/GameItemRegistries.h"
#include "economy/grants/IGivableItems.h"
#include "economy/items/InventoryInMemory.h"
#include "economy/store/IAPConfig.h"
#include "economy/store/Products.h"
#include "engine/files/roots.h"
#include "engine/files/temporary_folder.h"
#include "foundation/console/commands.h"
#include "foundation/files/file_system.h"
#include "foundation/flows/full_screen_manager.h"
#include "foundation/records/json_text.h"
#include "level/next/IMainLevels.h"
#include "liveops/entrypoints/FeatureSideButtonsPriority.h"
#include "liveops/features/live_features.h"
#include "liveops/offers/SpecialOffersSystem.h"
#include "liveops/offers/view/SpecialOfferButtons.h"

#include <gtest/gtest.h>

namespace {
struct AtOnce : IFullScreenTransition {
    Routine TransitionOut() override { return {}; }
    Routine TransitionIn() override { return {}; }
    void FullyOut() override {}
};

// One member without braces around it. Offer() puts it behind the overview, and tests add further
// members to it with a comma.
constexpr auto goods = R"("Rewards": {"reward": [{"id": "Inventory.BoosterBomb", "amount": 2}]})";

// The fixture itself answers the questions about levels and givable items, so a test changes the
// player's progress just by setting level. Level 40 is index 39.
struct OffersTest : testing::Test, LiveFeatures, IMainLevels, IGivableItems {
    int GetFarthestUnlockedLevelIndex() const override { return level - 1; }
    int GetHumanNumberFromLevelIndex(int levelIndex) const override { return levelIndex + 1; }
    int MaxAvailableLevel() const override { return 100; }
    std::string FindProblem(const std::vector<GameItemAmount>& items) const override {
        return items[0].id.item == "Moon" ? "Nobody has it" : "";
    }

    OffersTest() {
        fileRoots.cache = folder.path;
        for (const char* const picture : {"big", "small"})
            EXPECT_TRUE(
                FileSystem::WriteAllBytes(pictures.cacher->GetCachePath(picture), "a picture"));
        config->GlobalCooldown = 3600;
        config->MinimumLevel = 12;
        IAPConfig sold;
        for (const char* const key : {"coins1", "coins3"}) {
            sold.InAppProducts.emplace_back().Identifier = key;
            sold.InAppProducts.back().FormattedPrice =
                key == std::string_view("coins1") ? "€1" : "€3";
        }
        products.UpdateFromConfig(sold);
        std::vector<ProductStoreInfo> known;
        for (const auto& product : products.GetConfigDefinedProducts())
            known.push_back({.ProductIdentifier = product->KorvaneInfo.FullIdentifier(),
                             .FormattedPrice = product->KorvaneInfo.FormattedPrice});
        products.UpdateFromStoreInfo(known);
        // Reading the text also empties the record, so events of the setup don't reach the tests.
        analytics.Text();
    }

    // An offer for the calendar. "overview" adds members to its overview, and "rest" has all other
    // members.
    FeatureDTO Offer(const std::string& id, const std::string& overview = "",
                     const std::string& rest = goods) const {
        FeatureDTO run = RunOf("special-offer", 1);
        run.Id = id;
        run.MetaVersion = 11;
        // The added members come after the fixed ones, so a repeated name overrides: with
        // "SpecialOfferType": "Coins" in overview, the object holds the type twice and the later
        // one counts.
        run.Meta = JsonSerializer::Decode<Json>(
                       R"({"Overview": {"analyticsId": "A", "SpecialOfferType": "Free", )"
                       R"("textureURL": "big", "buttonTextureURL": "small")" +
                       (overview.empty() ? "" : ", " + overview) + "}, " + rest + "}")
                       .value();
        return run;
    }
    SpecialOffer Get(const std::string& id) const {
        for (const SpecialOffer& offer : system.offers.GetAllOffers())
            if (offer.FeatureInstanceId() == id) return offer;
        ADD_FAILURE() << "no offer " << id;
        return system.offers.GetAllOffers().at(0);
    }
    std::string Pick(SpecialOfferDTO wanted) {
        const auto offer = system.selector.GetOffer(wanted);
        return offer ? offer->FeatureInstanceId() : "";
    }
    std::string Pick(SpecialOfferSelectorOptions options) {
        return Pick({.SelectorOption = options});
    }
    // Runs the change to its end here, step by step. Offers begin and expire on such a change, and
    // at most one begins each time, so two offers need two calls.
    void ChangeScreen() {
        Fiber change(screens.ChangeToSameScreen(), FiberBucket::Manual);
        while (change.Step()) continue;
    }
    // Does what the shop does when the payment arrives.
    void Grant(const SpecialOffer& offer) {
        // The last item of the package is the marker of the offer. The consumer for its domain
        // takes it and so notes the pending purchase; the goods before it are not granted here.
        const GameItemAmount marker = offer.GetRewardsAsGameItemsPackage().items.back();
        EXPECT_TRUE(consumers.TryGetConsumer(marker.id.domain)->TryConsumeGameItem(marker, "Shop"));
    }
    // The cast isn't checked, so the handler of the offers must be the first one registered, as it
    // is in this fixture.
    SpecialOfferCustomData& State() {
        return Features().GetFeatureTypeCustomData(
            static_cast<const SpecialOffersHandler&>(*Features().GetAllFeatureHandlers().at(0)));
    }

    int level = 40;
    const TemporaryFolder folder;
    GivenConfig<SpecialOffersConfig> config;
    InventoryInMemory inventory;
    Products products;
    GameItemConsumerRegistry consumers;
    PrerequisitesFacade prerequisites;
    UrlCacherFactory cachers{analytics};
    // The comma expression sets the cache folder before the resolver is built. The constructor's
    // body runs only after all members exist, and folder must be declared above this one.
    UrlCachingPrerequisiteResolver pictures{(fileRoots.cache = folder.path, cachers),
                                            prerequisites};
    AtOnce transition;
    FullScreenManager screens{transition};
    Commands commands;
    RecordingAnalytics told{AddSpecialOfferEvents};
    // Declared last because it is given the members above: it is built after them and destroyed
    // before them.
    SpecialOffersSystem system{{prerequisites, Features(), Features(), *this, config},
                               {inventory, *this, products, pictures, consumers},
                               {screens, lifeCycle},
                               told,
                               commands};
};
}  // namespace

using enum SpecialOfferSelectorOptions;

TEST_F(OffersTest, InvalidOffersAreRejected) {
    const auto priced = [](const char* prices) { return std::string(goods) + ", " + prices; };
    const auto holding = [](const char* rewards) {
        return std::string(R"("Rewards": {"reward": [)") + rewards + "]}";
    };
    // An empty fault marks a valid offer. Prices are judged by the offer's type: an unknown
    // product doesn't matter to a free offer, nor a bad old coin price to an IAP one. In "9OO" the
    // last two characters are letters.
    const struct {
        const char* type;
        std::string rest;
        const char* fault;
    } cases[] = {
        {"Free", goods, ""},
        {"Free", priced(R"("NewPrice": {"IapPriceNow": "moon"})"), ""},
        {"Coins", priced(R"("NewPrice": {"CoinPriceNow": "0", "LabelColor": "blurple"})"), ""},
        {"Coins", priced(R"("NewPrice": {"CoinPriceNow": "-1"})"),
         "Coin price should not be negative"},
        {"Coins", priced(R"("NewPrice": {"CoinPriceNow": "9OO"})"), "Coin price is not a number"},
        {"IAP", priced(R"("NewPrice": {"IapPriceNow": "coins3"})"), ""},
        {"IAP", priced(R"("NewPrice": {"IapPriceNow": "moon"})"), "Invalid iapIdentifier"},
        {"Coins", priced(R"("OldPrice": {"CoinPriceBefore": "-"})"),
         "Old coin price is not a number"},
        {"IAP",
         priced(R"("NewPrice": {"IapPriceNow": "coins3"}, "OldPrice": {"CoinPriceBefore": "-"})"),
         ""},
        {"IAP", priced(R"("OldPrice": {"IapPriceBefore": "moon"})"),
         "Price is null , Invalid iapIdentifier for old price"},
        {"Free", R"("Rewards": {})", "No rewards"},
        {"Free", holding(R"({"id": "Inventory.Coin", "amount": 0})"),
         "Amount should be greater than zero"},
        {"Free", holding(R"({"id": "Inventory.Coin", "amount": 5}, {"id": "B.Coin", "amount": 1})"),
         "Only one entry pr reward type is allowed"},
        {"Free", holding(R"({"id": "Inventory.Moon", "amount": 1})"),
         "Not supported reward itemType=(Moon)"},
        {"Free", holding(R"({"id": "MysteryBox.Thread", "amount": 1})"),
         "Not supported reward itemType=(Thread)"},
    };
    for (const auto& [type, rest, fault] : cases) {
        // The same id is sent each time with new content. No screen changes, so the offer never
        // begins and can be picked as activatable in every round.
        Send({Offer("it-1", R"("SpecialOfferType": ")" + std::string(type) + '"', rest)});
        EXPECT_EQ(Get("it-1").GetValidationInfo(), fault) << type << " " << rest;
        EXPECT_EQ(Pick(ActivatableOffer), *fault ? "" : "it-1");
    }
}

TEST_F(OffersTest, PicturesComeFromTenLevelsBefore) {
    Send({Offer("far-1", R"("levelRequired": 30, "textureURL": "new")")});
    // Level 20 is index 19, still below 30 - 10 = 20, so the picture isn't wanted yet. Level 21 is
    // index 20: now the picture is wanted but absent, hence the other text.
    for (const auto& [at, fault] :
         {std::pair{20, "Meta data not ready for prerequisites to download"},
          {21, "Prerequisites Not Resolved"}}) {
        level = at;
        EXPECT_EQ(Get("far-1").GetValidationInfo(), fault);
    }
    // The file takes the place of a finished download. The offer is then valid at level 21
    // although it requires 30, so IsValid() doesn't tell whether it may begin.
    ASSERT_TRUE(FileSystem::WriteAllBytes(pictures.cacher->GetCachePath("new"), "a picture"));
    EXPECT_TRUE(Get("far-1").IsValid());
}

TEST_F(OffersTest, TheMostImportantOneBeginsFirst) {
    Send({Offer("small-1", R"("priority": 1)"), Offer("great-1", R"("priority": 5)"),
          Offer("later-1", R"("priority": 9, "levelRequired": 41)"),
          Offer("smartoffer_a-1", R"("priority": 4)"),
          Offer("smartoffer_b-1", R"("priority": 3)")});
    std::string begun;
    // Each round begins one offer by priority: 5, 4, then 1, because smartoffer_b-1 with 3 must
    // wait while the other personal offer is active. The fourth round finds none and adds just a
    // space, hence two at the end.
    for (int i = 0; i < 4; ++i) {
        begun += Pick(ActivatableOffer) + " ";
        ChangeScreen();
    }
    EXPECT_EQ(begun, "great-1 smartoffer_a-1 small-1  ")
        << "one at a time, and only one personal offer";
    level = 41;
    EXPECT_EQ(Pick(ActivatableOffer), "later-1");
    level = 11;
    EXPECT_EQ(Pick(ActivatableOffer), "");

    // Ending the active personal offer makes room for the next one. Level 12 equals MinimumLevel
    // and is enough, while 11 above was not.
    system.activation.DeactivateOffer("smartoffer_a-1", DeactivationReason::Debug);
    level = 12;
    EXPECT_EQ(Pick(ActivatableOffer), "smartoffer_b-1");
    EXPECT_EQ(Pick({.SelectorOption = ActivatableOffer, .FeatureInstanceId = "great-1"}), "");
    EXPECT_EQ(Pick({.Location = "Elsewhere"}), "");
}

TEST_F(OffersTest, OffersTakeTurnsAndHaveACoolDown) {
    Send({Offer("a-1"), Offer("b-1")});
    ChangeScreen();
    ChangeScreen();
    std::string shown;
    for (int i = 0; i < 4; ++i) {
        // The offer whose showing lies furthest back comes next, so the stamp set below hands the
        // turn to the other one.
        const auto offer = system.selector.GetOffer({.SelectorOption = ActivatedOffer});
        shown += offer->FeatureInstanceId() + " ";
        offer->SetLastShowingTimeStamp();
        // Starts the cool-down at the current time. After 600 of its 3600 seconds nothing is
        // picked unless the caller ignores it. The four rounds take 2400 seconds, so the offers
        // themselves don't expire.
        system.coolDown.Reset();
        Pass(600);
        EXPECT_EQ(Pick(ActivatedOffer), "");
        EXPECT_NE(Pick({.SelectorOption = ActivatedOffer, .IgnoreCooldown = true}), "");
        for (const std::string one : {"a-1", "b-1"})
            EXPECT_EQ(Pick({.SelectorOption = ActivatedOffer,
                            .FeatureInstanceId = one,
                            .IgnoreCooldown = true}),
                      one);
        // At exactly 3600 seconds the cool-down still holds, and at 3601 it is over. The second
        // stamp also frees the next round.
        system.coolDown.SetCoolDownTimeStamp(Features().ServerTime() - 3600);
        EXPECT_EQ(Pick(ActivatedOffer), "") << "in the last second";
        system.coolDown.SetCoolDownTimeStamp(Features().ServerTime() - 3601);
    }
    EXPECT_EQ(shown, "a-1 b-1 a-1 b-1 ");

    // A stamp 900000 seconds ahead would block offers for more than ten days. It is brought back
    // to the present or earlier, so at most the usual hour remains.
    system.coolDown.SetCoolDownTimeStamp(Features().ServerTime() + 900000);
    Pass(0);
    EXPECT_EQ(Pick(ActivatedOffer), "");
    EXPECT_LE(system.coolDown.GetCoolDownTimeStamp(), Features().ServerTime())
        << "a clock that was ahead doesn't make it longer";
}

// After a restart, no event announces active offers while pictures of others are being downloaded.
TEST_F(OffersTest, ActiveOffersHaveTheirButtonsAtOnce) {
    Send({Offer("a-1"), Offer("b-1")});
    ChangeScreen();
    struct : IFeatureSideButtonsRefresher {
        void RefreshActiveContainers() override {}
    } columns;
    FeatureSideButtonsRegistry registry;
    AssetSyncEvents synced;
    // Built after one of the two offers has begun, and synced raises no event here, so its button
    // must be there without any announcement.
    const SpecialOfferSideButtons buttons(system.offers, Features(), synced, registry, columns);
    EXPECT_EQ(std::ranges::count_if(registry.Factories(), &IFeatureSideButtonFactory::CanBeShown),
              1);
}

TEST_F(OffersTest, OffersStayAvailableWithoutTheirPictures) {
    Send({Offer("a-1"), Offer("bare-1", R"("textureURL": "")")});
    ChangeScreen();
    EXPECT_EQ(Get("bare-1").LoadTexture(), nullptr);
    // A lost file isn't like having no picture: LoadTexture() gives null for an empty textureURL,
    // but still gives a texture when the file of a named picture is gone.
    for (const std::string& file : pictures.cacher->GetAllCached()) pictures.cacher->Delete(file);
    EXPECT_TRUE(Get("a-1").LoadTexture());
    EXPECT_TRUE(Get("a-1").LoadButtonTexture());
}

TEST_F(OffersTest, APaymentIsNeverForgotten) {
    // The third argument replaces goods, so it is repeated in front of the purchase count. Without
    // a count, as in once-1, one purchase is allowed.
    Send({Offer("twice-1", "", std::string(goods) + R"(, "PurchaseCount": {"Amount": 2})"),
          Offer("once-1", R"("priority": -1)")});
    ChangeScreen();
    ChangeScreen();
    // Starts the cool-down, to show below that an offer with a payment waiting is picked
    // regardless of it.
    system.coolDown.Reset();
    EXPECT_EQ(Get("twice-1").PurchasesLeft(), 2);
    EXPECT_EQ(Get("once-1").PurchasesLeft(), 1);
    Grant(Get("twice-1"));
    Grant(Get("once-1"));
    EXPECT_EQ(Get("once-1").PurchasesLeft(), 0) << "paid, even if not seen yet";
    EXPECT_EQ(Pick(OfferWithDeferredPurchase | ActivatedOffer), "twice-1") << "no cool-down";

    const SpecialOffer twice = Get("twice-1");
    // Two purchases were allowed and one is paid, so twice-1 stays once its payment has been
    // consumed. once-1 has none left and should end.
    twice.ConsumePendingPurchase();
    EXPECT_FALSE(twice.ShouldDeactivate() || twice.PendingPurchaseExists());
    Get("once-1").ConsumePendingPurchase();
    EXPECT_TRUE(Get("once-1").ShouldDeactivate());

    // This payment is still unconsumed when the run reaches its end. The change of screen then
    // ends the offer and drops the waiting payment with it.
    Grant(twice);
    Pass(3600);
    ChangeScreen();
    EXPECT_TRUE(State().PendingPurchases.empty()) << "no offer is left that could show it";
}

TEST_F(OffersTest, EachStepIsLogged) {
    Send({Offer("a-1", "", std::string(goods) + R"(, "NewPrice": {"CoinPriceNow": "5"})")});
    ChangeScreen();
    const SpecialOffer offer = Get("a-1");
    system.reporter.LogSpecialOfferFlowStarted(offer, FlowStartedReason::UserClick);
    system.reporter.LogSpecialOfferBuyPurchased(PurchaseDescription(offer), true);
    Pass(3600);
    ChangeScreen();
    // The members that each event ends with. SpecialOfferType is the feature's type, not the
    // "Free" of the overview. No cool-down was started, so its stamp reads as 1970. The
    // deactivation has neither analytics id nor location.
    const auto basic = [](const std::string& id, const std::string& location) {
        return " FeatureInstanceId=a-1 SpecialOfferType=special-offer AnalyticsId=" + id +
               " GlobalCooldownTimestamp=01/01/1970 00:00:00 Location=" + location + "\n";
    };
    EXPECT_EQ(told.Text(),
              "specialOfferActivated" + basic("A", "MapIdle") +
                  "specialOfferFlowStarted FlowStartedReason=UserClick" + basic("A", "MapIdle") +
                  "specialOfferBuyPurchased DeferredPurchase=true OfferIndex=0 PurchaseType=Free "
                  "IAPIdentifier= CoinPrice=5 Rewards=2xInventory.BoosterBomb" +
                  basic("A", "MapIdle") + "specialOfferDeactivated DeactivationReason=Expiration" +
                  basic("", ""));
}

// ---------------------------------------------------------------- the handler alone
TEST_F(OffersTest, TwoDevicesAgree) {
    const auto& handler =
        static_cast<const SpecialOffersHandler&>(*Features().GetAllFeatureHandlers().at(0));
    // The later showing wins, and the smaller number of purchases left, so a purchase on either
    // device stays counted.
    SpecialOfferInstanceCustomData one, other, merged;
    one.DidShowTimeStamp = 100, one.PurchasesLeft = 2;
    other.DidShowTimeStamp = 250, other.PurchasesLeft = 1;
    handler.MergeFeatureInstanceStates(merged, one, other);
    EXPECT_EQ(merged.DidShowTimeStamp, 250);
    EXPECT_EQ(merged.PurchasesLeft, 1);

    // The later cool-down wins here too, but pending purchases are taken from the first state
    // alone: b-1 is left out.
    SpecialOfferCustomData ours, theirs, both;
    ours.GlobalCooldownTimestamp = 10, theirs.GlobalCooldownTimestamp = 20;
    ours.PendingPurchases = {"a-1"}, theirs.PendingPurchases = {"b-1"};
    handler.MergeFeatureTypeState(both, ours, theirs);
    EXPECT_EQ(both.GlobalCooldownTimestamp, 20);
    EXPECT_EQ(both.PendingPurchases, std::vector<std::string>{"a-1"})
        << "each device shows its own";
}

TEST_F(OffersTest, OlderMetadataIsBroughtUpToDate) {
    // Tells three results apart: the new text, "ends" when the handler returns no metadata, and
    // "fails" when it throws.
    const auto upgrade = [this](const char* text, int from, int to) -> std::string {
        try {
            const auto upgraded = Features().GetAllFeatureHandlers().at(0)->UpgradeMetaData(
                JsonSerializer::Decode<Json>(text).value(), from, to);
            return upgraded ? JsonSerializer::Encode(*upgraded) : "ends";
        } catch (const std::exception&) {
            return "fails";
        }
    };
    EXPECT_EQ(upgrade(R"({"a":1})", 2, 3), R"({"a":1})");
    EXPECT_EQ(upgrade("{}", 3, 4), "ends");
    EXPECT_EQ(upgrade("{}", 5, 7), "fails");
    EXPECT_EQ(upgrade("{}", 6, 7), "fails");
    EXPECT_EQ(upgrade("{}", 11, 12), "fails");
    // This step fills textureURL from TextureURL and reward from OfferEntryRewardConfig, and keeps
    // the old members. Other members that it adds are written as null.
    EXPECT_EQ(
        upgrade(R"({"Overview":{"TextureURL":"x"},"Rewards":{"OfferEntryRewardConfig":[]}})", 6, 7),
        R"({"Overview":{"TextureURL":"x","analyticsId":null,"buttonTextureURL":null,)"
        R"("notificationDisplayName":null,"textureURL":"x"},)"
        R"("Rewards":{"OfferEntryRewardConfig":[],"automaticRewardLayout":null,"reward":[]}})");
    EXPECT_EQ(upgrade(R"({"PurchaseCount":{"Amount":5}})", 8, 9),
              R"({"PurchaseCount":{"Amount":1}})");

    // A null counts as if the member were missing.
    FeatureDTO old = Offer("old-1", R"("analyticsId": null, "notificationDisplayName": null)");
    // The null analyticsId comes after the fixed "A" and overrides it, yet the offer must stay
    // valid.
    Send({old});
    EXPECT_TRUE(Get("old-1").IsValid());
}

TEST_F(OffersTest, NoticesCountAllHours) {
    Send({Offer("a-1", R"("notificationDisplayName": "Parcel")")});
    ChangeScreen();
    const auto& handler =
        dynamic_cast<const IFeatureNotifications&>(*Features().GetAllFeatureHandlers().at(0));
    const ActivatedFeature active = Features().GetAllActivatedFeatures().at(0);
    // Values are rounded down: 3599 seconds are 59 minutes. From 3600 on the text tells hours,
    // which aren't folded into days: 88200 seconds are 24.5 hours and give 24.
    for (const auto& [seconds, text] : {std::pair{1800, "30 minutes"},
                                        {3599, "59 minutes"},
                                        {3600, "1 hours"},
                                        {88200, "24 hours"}})
        EXPECT_EQ(handler.GetNotificationText(TimeSpan::FromSeconds(seconds), *active),
                  std::string("The Parcel will expire in ") + text + "!");
}
