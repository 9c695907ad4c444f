// Changes on the service arrive in the game.
#include "game_run.h"

#include <algorithm>

namespace {
// What follows this word, in each line that has it.
std::string Find(const std::string& told, std::string_view word) {
    std::string found;
    for (const std::string_view line : Split(told, '\n'))
        if (const std::size_t at = line.find(word); at != line.npos)
            found += std::string(line.substr(at + word.size())) + ' ';
    return found;
}
}  // namespace

TEST_F(GameTest, TakesNewSettingsBetweenTwoLevels) {
    const std::string seven = R"(Service.Configure LivesConfig {"NotLoggedInMaxlives": 7})",
                      asShipped = "Service.Configure LivesConfig";
    std::string told = RunCommands({seven, "Lives.Print", "Levels.Play", "Levels.Win",
                                    "Input.Press GoHome", "Lives.Print", "Service.Answer * odd",
                                    asShipped, "Cloud.Synchronize", "Lives.Print"});
    EXPECT_EQ(Find(told, "most "), "5 7 7 ") << told;
    told = RunCommands(
        {"Lives.Print", R"(Configuration.Set LivesConfig {"NotLoggedInMaxlives": 8})", seven,
         R"(Service.Configure LiveVersionConfig {"VersionNumber": 99999})",
         R"(Service.Configure RebootConfig {"Type": "Hard"})", "Cloud.Synchronize", "Lives.Print"});
    EXPECT_EQ(Find(told, "most "), "5 8 ") << "settings for one run stay, whatever arrives";
    options.service = "none";
    told = RunCommands({"Lives.Print", home, "Restart", "View.Stack", "Input.Press Confirm",
                        "Wait 3", "Lives.Print"});
    EXPECT_EQ(Find(told, "most "), "7 ")
        << "the settings change when the player confirms the restart: " << told;
    EXPECT_NE(told.find("RebootView\n"), told.npos) << told;
    const std::size_t reminder = told.find("New Update Available");
    EXPECT_NE(reminder, told.npos) << told;
    EXPECT_EQ(told.find("New Update Available", reminder + 1), told.npos)
        << "the reminder must only appear once";
}

TEST_F(GameTest, RefusedServiceCommandsSayWhy) {
    const std::string told =
        Refusals({"Service.Configure Moths {}", R"(Service.Configure LivesConfig {"moths": 1})",
                  "Content.Offer /nowhere", "Service.Away on", "Cloud.Synchronize"});
    for (const char* const why : {"There is no section \"Moths\"", "moths: unknown name",
                                  "\"/nowhere\" has no manifest", "The service can't be reached"})
        EXPECT_NE(told.find(why), told.npos) << told;
}

TEST_F(GameTest, ChargesTheShownPriceInTheShop) {
    const char* const dearer =
        R"(Service.Configure IAPConfig {"InAppProducts": [{"Identifier": "coins1", "Title": "500 coins", "Price": 1.99, "CurrencyCode": "EUR", "FormattedPrice": "€1.99", "Amount": 500, "ProductType": "Consumable"}]})";
    const auto told =
        RunCases({{"Level 36", "Service.Begin special-offer/sewing-box", home, dearer,
                   "Cloud.Synchronize", "Input.Press Buy", "View.Texts"},
                  {"Service.Configure IAPConfig", "Cloud.Synchronize", "Shop.Open", dearer,
                   "Cloud.Synchronize", "Shop.Buy coins1", "View.Texts", "Input.Press Cancel",
                   "Input.Press Close", "Shop.Open", "Shop.Buy coins1", "View.Texts"}});
    EXPECT_EQ(Find(told[0], "Product/Price: "), "€4.99 ") << told[0];
    EXPECT_EQ(Find(told[1], "Product/Price: "), "€0.99 €1.99 ") << told[1];
}

// Players pay the price on the screen, even if new prices have arrived since it opened.
TEST_F(GameTest, ChargesTheShownPriceForMovesAndTasks) {
    const std::string
        cheaperMoves =
            R"(Service.Configure OutOfMovesConfig {"OutOfMovesEntries": [{"Cost": 7, "Moves": 5}]})",
        cheaperTasks =
            R"(Service.Configure EpisodeTiers {"tiers": [{"id": "normal", "tierTaskCosts": [7]}]})";
    const std::string told = RunCommands(
        {"Inventory.Give Coin 5000", "Inventory.Give star 500", "Input.Press TaskButton",
         cheaperTasks, "Cloud.Synchronize", "Input.Press Card", "Cutscene.Skip", "Tasks.Print",
         "Levels.Play", "Levels.Lose", cheaperMoves, "Cloud.Synchronize", "Input.Press Continue",
         "Levels.Lose", "Input.Press Continue", "Analytics.Events"});
    EXPECT_EQ(Find(told, "task table closed "), "7 ") << told;
    std::string paid;
    for (const std::string_view line : Split(told, '\n'))
        if (line.starts_with("itemsUsed AmountUsed=") || line.starts_with("coinsUsed AmountUsed="))
            paid += std::string(Split(Split(line, '=')[1], ' ')[0]) + ' ';
    EXPECT_EQ(paid, "150 1 900 7 ") << "a task, a life, and moves twice";
}

TEST_F(GameTest, SendsProgressToTheService) {
    constants.USER_SETTINGS_BACKUP_URL = "service:";
    constants.KORVANE_ANALYTICS_APP_ID = "harbour-tailor";
    RunCommands({"Levels.Play", "Levels.Win", "Input.Press GoHome", "Level 4"});
    const std::string told = RunCommands({"Service.Print", "Service.Funnel"});
    EXPECT_EQ(Find(told, "backups "), "1 ") << told;
    EXPECT_TRUE(
        told.ends_with("\n1 1 Load Game\n3 1 Start Button\n23 1 Level 1 Start\n"
                       "24 1 Level 1 End\n"))
        << told;
}

TEST_F(GameTest, TakesTheNameThatTheServiceKnows) {
    std::string told =
        RunCommands({"Player.Print", "Service.Print", R"(Player.Name "Ada of the quay")",
                     "Player.Print", "Service.Print", "Service.Rename Flo", "Levels.Play",
                     "Levels.Win", "Input.Press GoHome", "Player.Print", "Service.Rename Bo"});
    EXPECT_EQ(Find(told, "name "), "Ada of the quay Flo ") << told;
    EXPECT_EQ(Find(told, "profiles "), "0 1 ");
    told = RunCommands(
        {"Cloud.Synchronize", "Player.Print", "Player.Name Cleo", "Player.Print", "Service.Print"});
    EXPECT_EQ(Find(told, "name "), "Bo Cleo ") << told;
    EXPECT_EQ(Find(told, "profiles "), "1 ");
    told = Refusals({R"(Player.Name " ")", R"(Service.Rename " ")"});
    for (const char* const why :
         {"The service refused the name", "A name must have at least 2 letters"})
        EXPECT_NE(told.find(why), told.npos) << told;
}
