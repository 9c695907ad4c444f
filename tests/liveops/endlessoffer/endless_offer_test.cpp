// The endless offer: which box is next, when the offer is on, and that each box is sold as it was
// shown.
#include "analytics/events/RecordingAnalytics.h"
#include "diagnostics/GivenConfig.h"
#include "economy/grants/GameItemRegistries.h"
#include "economy/grants/IGivableItems.h"
#include "economy/shop/IShop.h"
#include "economy/shop/Purchase.h"
#include "economy/store/IAPConfig.h"
#include "economy/store/Products.h"
#include "foundation/call_log.h"
#include "foundation/console/commands.h"
#include "foundation/flows/full_screen_manager.h"
#include "foundation/text/format.h"
#include "level/next/IMainLevels.h"
#include "liveops/endlessoffer/EndlessOfferSystem.h"
#include "liveops/features/live_features.h"

#include <gtest/gtest.h>

namespace {
struct CoveredAtOnce : IFullScreenTransition {
    Routine TransitionOut() override { return {}; }
    Routine TransitionIn() override { return {}; }
    void FullyOut() override {}
};

// Completes each purchase after a frame, or lets it fail.
struct SlowShop : IShop {
    Routine Purchase(const ::Purchase&, std::string,
                     EnumeratorResult<CompletedPurchaseResult>) override {
        return {};
    }
    Routine Purchase(const ::Purchase& purchase, std::string tag,
                     EnumeratorResult<PurchaseResult> result) override {
        const auto* const coins = dynamic_cast<const CoinPurchase*>(&purchase);
        AddToLog(Format("{0} {1} {2}", tag, purchase.PurchaseTypeName(),
                        coins ? coins->CoinPrice : purchase.Rewards.items[0].amount));
        sold = purchase.Rewards.items;
        co_yield NextStep;
        result.value.Success = sells;
    }
    bool sells = true;
    std::vector<GameItemAmount> sold;
};

struct EndlessOfferTest : testing::Test,
                          LiveFeatures,
                          IMainLevels,
                          IGivableItems,
                          IFeatureTimerRegistry,
                          IEndlessOfferRequirement {
    int GetFarthestUnlockedLevelIndex() const override { return level - 1; }
    int GetHumanNumberFromLevelIndex(int levelIndex) const override { return levelIndex + 1; }
    int MaxAvailableLevel() const override { return 100; }
    std::string FindProblem(const std::vector<GameItemAmount>&) const override { return ""; }
    void RegisterFeatureTimer(IFeatureTimer&) override {}
    IFeatureTimer* GetFeatureTimer(std::string_view) const override { return nullptr; }
    bool IsSatisfied() const override { return hasArt; }

    EndlessOfferTest() {
        config->Enabled = true;
        config->LevelRequired = 34;
        config->GlobalCooldown = 3600;
        IAPConfig sold;
        sold.InAppProducts.emplace_back().Identifier = "coins1";
        sold.InAppProducts.back().Price = 1.99;
        products.UpdateFromConfig(sold);
        products.UpdateFromStoreInfo(
            {{.ProductIdentifier = InAppProductKorvaneInfo::FullIdentifier("coins1")}});
        system.endlessOffer.Require(*this);
        TakeLog();
    }

    void SendRow(int number = 1) {
        FeatureDTO run = RunOf("endless-offer", number);
        run.MetaVersion = 6;
        run.Meta = JsonSerializer::Decode<Json>(R"({
            "customSettings": {"_type_": "EndlessOfferClientCustomSettings", "th": "Snow", "os": 2},
            "defaultTiers": [
                {"purchaseType": "Free", "reward": [{"id": "Inventory.Coin", "amount": 5}]},
                {"purchaseType": 1, "purchaseTypeData": "250", "reward": [{"id": "Inventory.Coin", "amount": 6}]}],
            "loopingTiers": [
                {"purchaseTypeData": "coins1", "reward": [{"id": "Inventory.Coin", "amount": 7}]},
                {"purchaseType": "Coin", "purchaseTypeData": "2OO", "reward": [{"id": "Inventory.Coin", "amount": 8}]}]
            })")
                       .value();
        Send({run});
    }
    void ChangeScreen() {
        Fiber change(screens.ChangeToSameScreen(), FiberBucket::Manual);
        while (change.Step()) continue;
    }
    EndlessOfferBox Box(int progress) const {
        return {system.endlessOffer.FeatureId(), progress,
                *system.endlessOffer.MetaData()->GetTier(progress)};
    }
    bool Buy(const EndlessOfferBox& box) {
        system.purchaser.Buy(box, bought);
        system.purchaser.Buy(box, bought);  // a second press
        while (system.purchaser.IsBuying()) FiberCtrl::Step();
        return bought.value == EndlessOfferPurchaseState::SuccessfulPurchase;
    }

    int level = 40;
    bool hasArt = true;
    GivenConfig<EndlessOfferConfig> config;
    Products products;
    SlowShop shop;
    CoveredAtOnce transition;
    FullScreenManager screens{transition};
    GameItemConsumerRegistry consumers;
    Commands commands;
    RecordingAnalytics told{AddEndlessOfferEvents};
    EndlessOfferSystem system{screens,   Features(), *this,
                              *this,     config,     {shop, products, *this, told},
                              consumers, commands};
    EndlessOffer& row = system.endlessOffer;
    EnumeratorResult<EndlessOfferPurchaseState> bought;
};
}  // namespace

TEST_F(EndlessOfferTest, BeginsAndEndsWhileTheScreenChanges) {
    SendRow();
    const auto isOn = [this] {
        ChangeScreen();
        return row.IsActive();
    };
    level = 33;
    EXPECT_FALSE(isOn());
    level = 34;
    hasArt = false;
    EXPECT_FALSE(isOn());
    hasArt = true;
    EXPECT_FALSE(row.IsActive());
    EXPECT_TRUE(isOn());
    EXPECT_EQ(row.MetaData()->Theme, "Snow");

    config->Enabled = false;
    EXPECT_FALSE(row.IsActive());
    EXPECT_FALSE(isOn());
    config->Enabled = true;
    EXPECT_TRUE(row.IsActive()) << "the run has continued";
    Pass(3600);
    EXPECT_EQ(row.TimeLeftSecondsFeature(), 0);
    EXPECT_FALSE(isOn());

    SendRow(2);
    EXPECT_TRUE(isOn());
    FeatureDTO unreadable = RunOf("endless-offer", 2);
    unreadable.MetaVersion = 6;
    unreadable.Meta = Json::Table({{"defaultTiers", 7}});
    Send({unreadable});
    EXPECT_TRUE(isOn()) << "the run keeps its boxes";
}

TEST_F(EndlessOfferTest, SellsTheBoxThatWasShown) {
    SendRow();
    ChangeScreen();
    EXPECT_TRUE(Buy(Box(0)));
    EXPECT_TRUE(Buy(Box(1)));
    EXPECT_TRUE(Buy(Box(2)));
    EXPECT_EQ(TakeLog(),
              "EndlessOffer_Free_Tier0 Free 5 EndlessOffer_Coin_Tier1 Coin 250 "
              "EndlessOffer_IAP_Tier2 IAP 7");
    EXPECT_EQ(row.GetCurrentProgress(), 3);
    const std::string events = told.Text();
    for (const char* const part :
         {"RewardNumber=0 Paid=false PaidWithCoins=false Cost=0 ProductId=\n",
          "RewardNumber=1 Paid=false PaidWithCoins=true Cost=250 ProductId=\n",
          "RewardNumber=2 Paid=true PaidWithCoins=false Cost=199 ProductId=coins1\n"})
        EXPECT_TRUE(events.contains(part)) << part << events;

    EXPECT_FALSE(Buy(Box(3))) << "the price isn't a number";
    shop.sells = false;
    EXPECT_FALSE(Buy(Box(4)));
    EXPECT_EQ(row.GetCurrentProgress(), 3);
    EXPECT_EQ(told.Text(), "");

    // While the player was paying, the run ended and the next one began.
    shop.sells = true;
    const EndlessOfferBox old = Box(4);
    Pass(3600);
    ChangeScreen();
    SendRow(2);
    ChangeScreen();
    EXPECT_TRUE(Buy(old));
    EXPECT_EQ(row.GetCurrentProgress(), 0);
}

// A payment arrives late if it was still pending, or if the game was killed.
TEST_F(EndlessOfferTest, MovesOnWhenABoxIsPaidLate) {
    SendRow();
    ChangeScreen();
    EXPECT_TRUE(Buy(Box(0)) && Buy(Box(1)));
    shop.sells = false;
    EXPECT_FALSE(Buy(Box(2)));
    const auto arrives = [this] {
        for (const GameItemAmount& item : shop.sold)
            if (IGameItemConsumer* const owner = consumers.TryGetConsumer(item.id.domain))
                EXPECT_TRUE(owner->TryConsumeGameItem(item, "EndlessOffer_IAP_Tier2"));
        return row.GetCurrentProgress();
    };
    EXPECT_EQ(arrives(), 3);
    EXPECT_EQ(arrives(), 3) << "the row is already at another box";
    Pass(3600);
    ChangeScreen();
    SendRow(2);
    ChangeScreen();
    shop.sells = true;
    const std::vector<GameItemAmount> late = shop.sold;
    EXPECT_TRUE(Buy(Box(0)) && Buy(Box(1)));
    shop.sold = late;
    EXPECT_EQ(arrives(), 2) << "the payment was for another run";
}

TEST_F(EndlessOfferTest, OpensByItselfAfterItsCoolDown) {
    SendRow();
    ChangeScreen();
    EXPECT_LT(row.TimeLeftSecondsCooldown(), 1);
    row.ResetCooldown();
    EXPECT_EQ(row.TimeLeftSecondsCooldown(), 3600);
    Pass(3599);
    EXPECT_EQ(row.TimeLeftSecondsCooldown(), 1);
    calendar.now = calendar.now - TimeSpan::FromDays(3);
    service.core.cloudResponseEvents.ServerTimeUpdated.Raise(Now());
    EXPECT_LE(row.TimeLeftSecondsCooldown(), 3600) << "the clock was ahead";
}

TEST(EndlessOfferMetaData, BoxesGoOnWithoutAnEnd) {
    EndlessOfferMetaData row;
    EXPECT_EQ(row.GetTier(0), nullptr);
    row.DefaultTiers.resize(3);
    EXPECT_EQ(row.GetTier(2), &row.DefaultTiers[2]);
    EXPECT_EQ(row.GetTier(3), nullptr);
    row.LoopingTiers.resize(2);
    EXPECT_EQ(row.GetTier(3), &row.LoopingTiers[0]);
    EXPECT_EQ(row.GetTier(6), &row.LoopingTiers[1]);
    EXPECT_EQ(row.GetTier(7), &row.LoopingTiers[0]);
}

TEST(EndlessOfferMetaData, OldPackagesAreUpgradedToLists) {
    const EndlessOfferFeatureHandler handler;
    const auto upgrade = [&](const char* text, int from) {
        return JsonSerializer::Encode(
            *handler.UpgradeMetaData(JsonSerializer::Decode<Json>(text).value(), from, from + 1));
    };
    const char* const old =
        R"({"defaultTiers":[{"purchaseType":1,"reward":{"items":[{"amount":3}]}},)"
        R"({"reward":{}},{}],"loopingTiers":null})";
    EXPECT_EQ(upgrade(old, 5), R"({"defaultTiers":[{"purchaseType":1,"reward":[{"amount":3}]},)"
                               R"({"reward":null},{}],"loopingTiers":null})");
    EXPECT_EQ(upgrade(old, 4), old);
    EXPECT_THROW(upgrade(R"({"loopingTiers":[7]})", 5), std::exception);
}
