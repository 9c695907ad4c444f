#include "economy/shop/view/ShopViews.h"
#include "engine/canvas/button.h"
#include "engine/files/child_process.h"
#include "engine/files/disk.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/files/file_system.h"
#include "foundation/text/format.h"
#include "game_run.h"

#include <algorithm>
#include <cerrno>
#include <map>
#include <regex>
#include <sstream>

namespace {
struct Shopping : GameTest {
    Shopping() {
        addCommands = [this](Commands& commands) {
            commands.Add("Count", "Counts nodes and fibers", [this] {
                counted.push_back(CountNodes(NodeTree::Current().Root()));
                const std::string fibers = StartedFibers();
                counted.push_back(int(std::ranges::count(fibers, '\n')));
            });
            commands.Add("PressTenTimes", "", {{"button"}}, [](std::string path) {
                Node& button = *NodeTree::Current().Root().FindNodes(path).at(0);
                for (int i = 0; i < 10; ++i) button.Find<Button>()->Press();
            });
            commands.Add("LoseAllLives", "", [&commands] { return LoseAllLives(&commands); });
            commands.Add("CompareCounters", "Compares the coin counters", [] {
                std::vector<float> left;
                for (const auto* one : NodeTree::Current().Root().FindAllBelow<CoinButton>())
                    left.push_back(one->Owner().FindRectangle()->WorldCorners()[0].x);
                const auto [first, last] = std::ranges::minmax(left);
                PrintLine(Format("{0} counters, {1}", left.size(),
                                 last - first < 0.01f ? "one behind the other" : "side by side"));
            });
        };
    }
    static Routine LoseAllLives(Commands* commands) {
        for (int i = 0; i < 5; ++i) co_yield commands->Run("Lives.Use");
    }

    // What the player has at the end, how often somebody has paid, and the top view.
    std::string After(std::vector<std::string> commands) {
        commands.insert(commands.end(), {"Items.Print", "Store.Print", "View.Stack"});
        std::istringstream lines(RunCommands(std::move(commands)));
        std::string seen, coins, lives;
        int payments = 0;
        for (std::string line; std::getline(lines, line);) {
            if (line.starts_with("Inventory.Coin ")) coins = line.substr(15);
            if (line.starts_with("Inventory.Life ")) lives = line.substr(15);
            payments += line.starts_with("payment ");
            if (line.find("View") != line.npos && seen.empty()) seen = line;
        }
        return Format("coins {0} lives {1} payments {2} {3}", coins, lives, payments, seen);
    }

    std::vector<int> counted;
};
}  // namespace

TEST_F(Shopping, PaysOnceAndStaysInTheShop) {
    EXPECT_EQ(After({"Shop.Open", "Shop.Buy coins1", "Input.Press Cancel"}),
              "coins 0 lives 5 payments 0 ShopView");
    EXPECT_EQ(After({"Input.Press Coins/More", "PressTenTimes coins1/Buy", "Input.Press Pay",
                     "Input.Press TapArea", "Wait 4"}),
              "coins 500 lives 5 payments 1 ShopView");
    // Players who need coins return as soon as they have enough, but a parcel has more to look at.
    EXPECT_EQ(After({"Shop.Open 1500", "Shop.Buy coins1", "Input.Press Pay", "Input.Press TapArea",
                     "Wait 4"}),
              "coins 1000 lives 5 payments 2 ShopView");
    EXPECT_EQ(After({"Shop.Open 1500", "Shop.Buy coins1", "Input.Press Pay", "Input.Press TapArea",
                     "Wait 4"}),
              "coins 1500 lives 5 payments 3 MainView");
    EXPECT_EQ(After({"Shop.Open 1500", "Shop.Buy starter", "Input.Press Pay", "Input.Press TapArea",
                     "Wait 4"}),
              "coins 2500 lives 5 payments 4 ShopView");
}

// If both counters were visible, the player would see the same coins twice.
TEST_F(Shopping, CoversTheCounterOfTheViewBehindIt) {
    const auto told = RunCases({{"Levels.Play", "Levels.Lose", "Shop.Open", "CompareCounters"},
                                {"Level 9", "Levels.Play", "Levels.Win", "Input.Press Continue",
                                 "Wait 1", "Shop.Open", "CompareCounters"}});
    for (const std::string& one : told)
        EXPECT_TRUE(one.ends_with("3 counters, one behind the other\n")) << one;
}

// The payment succeeds after a restart, then the game is killed on the way, then the disk is full.
TEST_F(Shopping, LatePaymentIsDeliveredOnceDespiteCrashes) {
    for (const std::string step : {"paid", "told", "granted", "written", "confirmed"}) {
        options.dataFolder = folder / step;
        EXPECT_EQ(After({"Shop.Open", "Shop.Buy coins1", "Input.Press Later", "Input.Press Ok"}),
                  "coins 0 lives 5 payments 1 ShopView");
        const auto live = [&](std::vector<std::string> commands, auto* fault) {
            return RunInChild([&] {
                Disk::fault = fault;
                options.commands = std::move(commands);
                Play(1);  // fails because of the disk, if it lives that long
            });
        };
        int (*const works)(const char*) = nullptr;
        EXPECT_EQ(live({"Store.DieAt " + step, "Store.Settle pay"}, works), 137);
        live(
            {"Wait 1"},
            +[](const char* at) { return std::string_view(at) == "write" ? ENOSPC : 0; });
        EXPECT_EQ(After({}), "coins 500 lives 5 payments 1 MainView") << step;
        EXPECT_EQ(After({"Store.Repeat"}), "coins 500 lives 5 payments 1 MainView") << step;
    }
}

TEST_F(Shopping, LivesAreRefilledOnTheWayToALevel) {
    EXPECT_EQ(
        After({"LoseAllLives", "Levels.Play", "Input.Press Refill", "Shop.Buy coins1",
               "Input.Press Pay", "Input.Press TapArea", "Wait 4", "Input.Press Close", "Wait 1"}),
        "coins 500 lives 0 payments 1 LivesView")
        << "500 coins aren't enough for a refill";
    EXPECT_EQ(After({"Levels.Play", "Input.Press Refill", "Shop.Buy coins1", "Input.Press Pay",
                     "Input.Press TapArea", "Wait 8"}),
              "coins 100 lives 4 payments 2 GameView");
}

TEST_F(Shopping, AQuickRefillIsOnlyForThoseWhoHaveTooFewCoins) {
    const std::string on = R"(Configuration.Set QuickRefillConfig {"Enabled": true})";
    const std::string withCoins =
        R"(Configuration.Set QuickRefillConfig {"Rewards": {"items": [{"id": "Inventory.Coin", "amount": 9}]}})";
    EXPECT_EQ(After({on, withCoins, "Levels.Play", "Levels.Lose", "Input.Press BuyMoves",
                     "Input.Press Cancel", "Wait 1"}),
              "coins 0 lives 4 payments 0 OutOfMovesView");
    const std::string told =
        RunCommands({on, "Levels.Play", "Levels.Lose", "PressTenTimes BuyMoves", "Input.Press Pay",
                     "Wait 9", "Levels.Attempt"});
    EXPECT_NE(told.find("moves 14\npaid 0"), told.npos) << told;
    EXPECT_EQ(After({"Items.Give Inventory.Coin 900", on, "Levels.Play", "Levels.Lose",
                     "Input.Press Continue", "Wait 3"}),
              "coins 0 lives 2 payments 1 GameView");
}

TEST_F(Shopping, RefusedShopCommandsSayWhy) {
    const std::string told =
        RunCommands({"Store.Reachable off", "Restart", "Wait 1", "Shop.Open", "View.Stack",
                     "Input.Press Close", "Store.Reachable on", "Shop.Open", "View.Stack"});
    EXPECT_TRUE(told.contains("ShopErrorView\nMainView\nShopView\nMainView\n")) << told;
    EXPECT_EQ(RunCommands({"Shop.Buy coins1"}, 1),
              "The shop isn't open, or another view is above it\n");
    EXPECT_EQ(RunCommands({"Shop.Open", "Shop.Buy coins9"}, 1),
              "The shop shows no pack \"coins9\"\n");
    EXPECT_EQ(RunCommands({"Shop.Open", "Shop.Open"}, 1), "The shop is already open\n");
}

TEST_F(Shopping, InvalidPacksAreNotForSale) {
    const std::string reward = R"("Rewards": {"items": [{"id": "Inventory.)";
    const auto pack = [&](const std::string& id, const std::string& style,
                          const std::string& product, const std::string& item) {
        return Format(R"({"Identifier": "{0}", "StyleIdentifier": "{1}", "Purchase": )", id,
                      style) +
               R"({"_type_": "IAPPurchase", "IAPIdentifier": ")" + product + "\", " + reward +
               item + R"(", "amount": 5}]}}})";
    };
    const std::string told = RunCommands(
        {"Configuration.Set Shop {\"GemPacks\": [" + pack("style", "Foo", "coins1", "Coin") + ", " +
             pack("product", "Crate", "foo", "Coin") + ", " +
             pack("item", "Crate", "coins1", "Foo") + ", " +
             pack("good", "Crate", "coins1", "Coin") + R"(], "FirstShownGemPacks": )" +
             R"(["foo", "style", "product", "item", "good"], "FirstShownSpecialPacks": []})",
         "Shop.Open", "View.Texts Letters", "Log.Latest"});
    EXPECT_NE(told.find("good/Amount: 5"), told.npos) << told;
    for (const char* left : {"style/", "product/", "item/"})
        EXPECT_EQ(told.find(left), told.npos) << told;
    for (const char* why :
         {"no style \"Foo\"", "has no \"foo\"", "\"Inventory.Foo\" can't be given"})
        EXPECT_NE(told.find(why), told.npos) << told;
}

// Players would get less than they were promised, and only analytics would tell.
TEST_F(Shopping, AllItemsInTheContentCanBeGiven) {
    using namespace FileSystem;
    const std::regex item(R"re(\b(id|Type|Item)"?: "([^"]+)", "?[aA]mount)re");
    std::map<std::string, std::string> items;  // with a line that names each one
    for (const char* const folder : {"Configuration", "Notes", "Service/Calendar"})
        for (const std::string& file :
             EnumerateFiles(Format(SOURCE_FOLDER "/content/{0}", folder), "*.json",
                            PathMode::FullPath, SearchOption::AllDirectories)) {
            const std::string text = *ReadAllText(file);
            for (std::sregex_iterator found(text.begin(), text.end(), item), end; found != end;
                 ++found)
                items[((*found)[1] == "id" ? "" : "Inventory.") + (*found)[2].str()] =
                    Format("{0}:{1}", file, 1 + std::count(text.begin(), (*found)[2].first, '\n'));
        }
    std::string give = "Items.Give";
    for (const auto& [id, place] : items) give += " " + id + " 1";
    const std::string told = RunCommands({give});
    for (const auto& [id, place] : items) EXPECT_FALSE(told.contains('"' + id + '"')) << place;
    EXPECT_EQ(told, "");
}

TEST_F(Shopping, PricesAreFormattedForThePlayersLanguage) {
    options.language = "de";
    const std::string told = RunCommands({"Shop.Open", "View.Texts Letters"});
    EXPECT_NE(told.find(": 0,99\u00A0€\n"), told.npos) << told;
}

TEST_F(Shopping, PacksCanContainAnyItem) {
    const std::string told = RunCommands(
        {R"(Configuration.Set Shop {"SpecialPacks": [{"Identifier": "hats", "Title": "Hats",
                  "StyleIdentifier": "Clothes", "Purchase": {"_type_": "CoinPurchase",
                  "CoinPrice": 70, "Rewards": {"items": [{"id": "Accessories.button-brooch",
                  "amount": 1}, {"id": "Accessories.pearl-earrings", "amount": 2}]}}}],
                  "FirstShownSpecialPacks": ["hats"], "GemPacks": []})",
         "Items.Give Inventory.Coin 100", "Shop.Open", "View.Texts Goods", "Shop.Buy hats",
         "Input.Press TapArea", "Wait 3", "Items.Print", "View.Stack"});
    for (const char* seen :
         {"Name: BRASS BUTTON BROOCH", "Name: PEARL EARRINGS", "Inventory.Coin 30\n",
          "Accessories.button-brooch 1\n", "Accessories.pearl-earrings 2\n", "\nShopView"})
        EXPECT_NE(told.find(seen), told.npos) << seen << "\n" << told;
}

TEST_F(Shopping, AHundredVisitsLeaveNothingBehind) {
    std::vector<std::string> commands{"Lives.Use"};
    for (int i = 0; i <= 100; ++i) {
        commands.insert(commands.end(), {"Shop.Open", "Input.Press Close", "Input.Press Lives/More",
                                         "Input.Press Close"});
        if (i % 100 == 0) commands.insert(commands.end(), {"Wait 1", "Count"});
    }
    RunCommands(commands);
    ASSERT_EQ(counted.size(), 4u);
    EXPECT_EQ(counted[0], counted[2]);
    EXPECT_EQ(counted[1], counted[3]);
}
