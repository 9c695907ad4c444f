// Offers as players use them, from the pop-up to the goods.
#include "foundation/text/format.h"
#include "game_run.h"
#include "shared_service.h"

namespace {
struct OffersInGame : GameTest {
    static std::vector<std::string> With(const std::string& offer, std::vector<std::string> more) {
        // Without the usual 60 hours between two pop-ups.
        std::vector<std::string> commands{
            "Configuration.Set SpecialOffersConfig "
            R"({"GlobalCooldown": -1, "MinimumLevel": 36})",
            "Service.Begin " + offer, "FullScreenManager.ChangeToSameScreen"};
        commands.insert(commands.end(), more.begin(), more.end());
        commands.insert(commands.end(), {"View.Stack", "Offers.Print", "Items.Print"});
        return commands;
    }
    static std::string Row(const std::string& boxes) {
        return R"(endless-offer 600 {"customSettings": )"
               R"({"_type_": "EndlessOfferClientCustomSettings", "th": "EndlessOfferDefault", "os": 6}, )"
               R"("loopingTiers": [], "defaultTiers": [)" +
               boxes + "]}";
    }
    // "View coins bombs magics", then the offers that are left and the payments that are pending.
    static std::string Sum(const std::string& told) {
        std::string view, left, held[3];
        constexpr std::string_view items[] = {"Inventory.Coin ", "Inventory.BoosterBomb ",
                                              "Inventory.BoosterMagic "};
        for (const std::string_view line : Split(told, '\n')) {
            if (view.empty() && line.contains("View")) view = line.substr(0, line.find('_'));
            if (line.starts_with("offer "))
                left += Format(" {0} left", line.substr(line.size() - 1));
            if (line.starts_with("pending ")) left += " pending";
            for (int i = 0; i < 3; ++i)
                if (line.starts_with(items[i])) held[i] = line.substr(items[i].size());
        }
        return Format("{0} {1} {2} {3}{4}", view, held[0], held[1], held[2], left);
    }
};
}  // namespace

TEST_F(OffersInGame, GoodsArriveOnceAtTheShownPrice) {
    RunCommands({"Level 36", "Items.Give Inventory.Coin 5000"});
    const std::string take = "Input.Press TapArea";
    const auto told = RunCases({
        With("special-offer/harbour", {"Input.Press Buy"}),
        With("special-offer/harbour", {"Input.Press Close", "Input.Press Offer", "Input.Press Buy",
                                       "Wait 0.01", "Input.Press Buy", take}),
        // The time runs out just before the player presses the button.
        With("special-offer/harbour 600", {"Clock.Forward 700", "Input.Press Buy", take}),
        // Closed while coins are flying: the next start shows what was bought.
        With("special-offer/harbour", {"Input.Press Buy", "Wait 0.2", "Input.Press Close"}),
        {"View.Stack", "Offers.Print", "Items.Print"},
        // Paid much later.
        With("special-offer/sewing-box", {"Input.Press Buy", "Input.Press Later", "Input.Press Ok",
                                          "Input.Press Close", "Store.Settle pay"}),
        {"View.Stack", "Offers.Print", "Items.Print"},
    });
    EXPECT_EQ(Sum(told[0]), "RewardView 4100 2 1");
    EXPECT_EQ(Sum(told[1]), "MainView 3200 4 2");
    EXPECT_EQ(Sum(told[2]), "MainView 2300 6 3");
    EXPECT_EQ(Sum(told[3]), "MainView 1400 8 4 0 left pending");
    EXPECT_EQ(Sum(told[4]), "RewardView 1400 8 4");
    EXPECT_EQ(Sum(told[4]), "RewardView 1400 8 4");
    EXPECT_EQ(Sum(told[5]), "MainView 5400 12 7 0 left pending");
    EXPECT_EQ(Sum(told[6]), "RewardView 5400 12 7");
}

// The back key does nothing, because the present can only be taken.
TEST_F(OffersInGame, CanBeFree) {
    RunCommands({"Level 36"});
    const std::string gift =
        R"(special-offer/harbour 600 {"Overview": {"analyticsId": "gift", "levelRequired": 36, )"
        R"("SpecialOfferType": "Free", "ShowDismissButton": true, )"
        R"("textureURL": "service:/offers/parcel.png", )"
        R"("buttonTextureURL": "service:/offers/parcel-button.png"}, "BuyNow": {"ShowLabel": true}, )"
        R"("Rewards": {"reward": [{"id": "Inventory.BoosterBomb", "amount": 2}]}})";
    const std::vector<std::string> take{"Input.Key Escape", "View.Texts Buy", "Input.Press Buy",
                                        "Wait 0.2", "Input.Press TapArea"};
    auto onOlderScreens = With(gift, take);
    onOlderScreens.insert(onOlderScreens.begin(), "SpecialOffers.Views toolkit");
    const auto told = RunCases({With(gift, take), onOlderScreens});
    for (std::size_t i = 0; i < told.size(); ++i) {
        EXPECT_TRUE(told[i].contains(": Claim\n")) << told[i];
        EXPECT_EQ(Sum(told[i].substr(told[i].find("Claim") + 1)),
                  i ? "MainView 0 4 0" : "MainView 0 2 0");
    }
}

TEST_F(OffersInGame, AreSoldOnTheOlderScreensAsWell) {
    RunCommands({"Level 36", "Items.Give Inventory.Coin 5000"});
    const auto withToolkit = [](const std::string& offer, std::vector<std::string> more) {
        std::vector<std::string> commands = With(offer, std::move(more));
        commands.insert(commands.begin(), "SpecialOffers.Views toolkit");
        return commands;
    };
    const auto told = RunCases(
        {withToolkit("special-offer/smartoffer_toolbox", {"View.Texts", "Input.Press Close"}),
         withToolkit("special-offer/harbour",
                     {"Input.Press Buy", "Wait 0.01", "Input.Press Buy", "Input.Press TapArea",
                      "SpecialOffers.Goods toolbox", "View.Texts Goods", "Input.Press Close"})});
    for (const char* const seen :
         {"/Number: 2\n", "/OldCoins/Price: 1,900\n", "/Reduction: 36%\n", "\nMainView\n"})
        EXPECT_TRUE(told[0].contains(seen)) << seen << " in " << told[0];
    EXPECT_TRUE(told[1].contains("price [C] 1200\n")) << told[1];
    EXPECT_EQ(Sum(told[1].substr(told[1].find("\nMainView\n") + 1)), "MainView 4100 2 1 2 left")
        << told[1];
}

// The first row in the calendar, which returns every four weeks.
TEST_F(OffersInGame, TheRowMovesUpBoxByBox) {
    const TestDay beforeTheFirstRow("2026-12-24 12:00");
    const std::string told = RunCommands(
        {"Level 40", "Service.Begin endless-offer", "FullScreenManager.ChangeToSameScreen",
         "EndlessOffer.Take", "EndlessOffer.Take", "View.Stack", "Input.Press Close",
         "Items.Give Inventory.Coin 300", "EndlessOffer.Take", "EndlessOffer.Take",
         "EndlessOffer.Take", "Input.Press Pay", "EndlessOffer.Print", "View.Texts First",
         "Items.Print", "Input.Press Close", "View.Stack"});
    for (const char* const seen :
         {"ShopView\nEndlessOfferMainView\n", "\nbox 4 free - Inventory.BoosterRocket 1\n",
          "First/Box/Control/Claim/Line/Price: Free", "Inventory.Coin 800\n",
          "Inventory.BoosterBomb 2\n", "\nMainView"})
        EXPECT_TRUE(told.contains(seen)) << seen << " in " << told;
    EXPECT_TRUE(Refusals({"EndlessOffer.Take"}).contains("The endless offer isn't open"));
}

TEST_F(OffersInGame, ARowWithoutALoopEndsWithItsLastBox) {
    const std::string row =
        "Service.Begin " +
        Row(R"({"purchaseType": "IAP", "purchaseTypeData": "coins1", )"
            R"("reward": [{"id": "Inventory.Coin", "amount": 700}]}, )"
            R"({"purchaseType": "Free", "reward": [{"id": "Inventory.Coin", "amount": 50}]})");
    const std::string take = "EndlessOffer.Take", coins = "View.Texts Coins";
    const std::string told = RunCommands(
        {"Level 40", row, "FullScreenManager.ChangeToSameScreen",
         "Input.Press Second/Box/Control/Claim/Locked", "View.Texts Warning", take,
         "Input.Press Decline", "Input.Press Ok", take, "Input.Press Pay",
         "Input.Drag First/Box/Control/Claim 80 0",                       // to scroll
         coins, take, "Wait 0.1", "Input.Press First/Box/Control/Claim",  // a double click
         coins, "View.Stack", "SideButtons.Print"});
    EXPECT_TRUE(told.contains("Label: Start with the top drawer\n")) << told;
    EXPECT_TRUE(told.contains("Coins/Amount: 700\n")) << told;
    EXPECT_TRUE(told.ends_with("Coins/Amount: 750\nMainView\nLeft\nRight\n")) << told;
}

// The player is looking at the row while its first box is paid late, another device takes it, or
// the calendar sends another row.
TEST_F(OffersInGame, BoxSellsItsShownGoodsWhenTheRowChanges) {
    const SharedService shared(folder);
    options.service = shared.address;
    addCommands = [](Commands& commands) {
        commands.Add("Meanwhile", "", {{"command"}}, [&commands](RestOfLine line) {
            FiberCtrl::Pool().Run(commands.Run(line.text));  // other commands go on
        });
    };
    const std::string bombs = R"({"purchaseType": "Coin", "purchaseTypeData": "100", )"
                              R"("reward": [{"id": "Inventory.BoosterBomb", "amount": 22}]})",
                      row = Row(R"({"purchaseType": "IAP", "purchaseTypeData": "coins1", )"
                                R"("reward": [{"id": "Inventory.Coin", "amount": 700}]}, )" +
                                bombs),
                      open = "Input.Press EndlessOfferFeatureButton", take = "EndlessOffer.Take",
                      pay = "Input.Press Pay", settle = "Store.Settle pay",
                      look = "View.Texts First/Box/Goods", signIn = "Account.SignIn Odile",
                      synchronize = "Cloud.Synchronize",
                      answerGet = "Service.Answer /game/v1/user-settings/get ",
                      answerPatch = "Service.Answer /game/v2/user-settings/patch ";
    RunCommands(
        {"Level 36", "Service.Begin " + row, home, "Input.Press Close", signIn, synchronize});
    options.dataFolder = folder / "other";
    RunCommands({signIn, synchronize, open, take, pay, "Wait 3", synchronize, answerGet + "-18",
                 answerPatch + "-18"});
    options.dataFolder = folder / "data";
    const std::string told = RunCommands({open, look, answerGet + "normal", answerPatch + "normal",
                                          synchronize, look, take, "Items.Print"});
    const std::size_t before = told.find("Amount: 700\n");
    ASSERT_NE(before, told.npos) << told;
    EXPECT_TRUE(Sum(told.substr(before)).ends_with("Amount: 22 600 22 0")) << told;

    const auto later = [&](std::vector<std::string> more) {
        more.insert(more.begin(), {home, open, take, "Input.Press Later", "Input.Press Ok"});
        return With(row, more);
    };
    const auto others = RunCases({
        later({settle, look, take}),
        later({"Input.Press Close", open, settle, look, take}),
        // The button is pressed before the late payment, and released afterwards.
        later({"Meanwhile Input.Drag First/Box/Control/Claim 0 0", settle, look}),
        With(row, {home, open, "Service.Begin " + Row(bombs), look, take, pay}),
    });
    // What the first box shows, then the player's coins, bombs and magics.
    const char* const expected[] = {"Amount: 22 1200 44 0", "Amount: 22 1800 66 0",
                                    "Amount: 22 2500 66 0", "Amount: 700 3200 66 0"};
    for (std::size_t i = 0; i < others.size(); ++i)
        EXPECT_TRUE(Sum(others[i]).ends_with(expected[i])) << expected[i] << others[i];
}
