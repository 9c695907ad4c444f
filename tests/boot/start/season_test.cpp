// A season from the player's side: its screens, the store, restarts and the calendar.
#include "foundation/text/format.h"
#include "game_run.h"
#include "shared_service.h"

namespace {
constexpr int fourWeeks = 28 * 86400;
}  // namespace

struct SeasonGameTest : GameTest {
    SeasonGameTest() { FetchThemes(); }

    std::string RunFromSeasonIntro(std::vector<std::string> more) {
        more.insert(more.begin(), {"Level 40", "Service.Begin season-pass-2", home});
        return RunCommands(std::move(more));
    }
};

// Presents that nobody has taken are given at the end, and the next season looks different.
TEST_F(SeasonGameTest, ItsScreensLeadFromTheIntroToTheEnd) {
    const std::string told = RunFromSeasonIntro({"View.Stack",
                                                 "Input.Press Open",
                                                 "Wait 2",
                                                 "Input.Press Close",
                                                 "Input.Press Stage0/Drawn/Free/Take",
                                                 "Season.Print",
                                                 "Input.Press Close",
                                                 "Levels.Visit won won:home",
                                                 "Season.Print",
                                                 "Features.Assets",
                                                 Format("Clock.Forward {0}", fourWeeks),
                                                 home,
                                                 "View.Stack",
                                                 "Input.Press Close",
                                                 "Wait 2",
                                                 "Input.Press TapArea",
                                                 "Wait 3",
                                                 "Season.Print",
                                                 "Service.Begin season-pass-2",
                                                 home,
                                                 "View.Stack",
                                                 "Features.Assets",
                                                 "Season.Print"});
    for (const char* const line :
         {"SeasonPassIntroView\nMainView\n", "stage 0 29\nclaimable 0\n",
          "points 4\nstage 1 29\nclaimable 1\n", "SeasonPassEndView\nMainView\nseason none\n",
          "points 0\nstage 0 29\nclaimable 1\n", " SeasonPassWinter ", " SeasonPassDefault "})
        EXPECT_TRUE(told.contains(line)) << line << told;
}

TEST_F(SeasonGameTest, LatePaymentUnlocksThePass) {
    std::string told = RunFromSeasonIntro(
        {"Input.Press Close", "Refused Season.Buy moths", "Season.Buy season", "Input.Press Later",
         "Input.Press Ok", "Season.Print", "Refused Season.Claim 0 1", "Refused Season.Claim 7"});
    for (const char* const line : {"no pass \"moths\"", "claimable 1\nbought no\n",
                                   "reward 0 1 is still locked", "reward 7 0 is still locked"})
        EXPECT_TRUE(told.contains(line)) << line << told;

    std::filesystem::copy(folder / "data", folder / "other",
                          std::filesystem::copy_options::recursive);
    told = RunCommands({"Input.Press SeasonPassFeatureButton", "Input.Press Close",
                        "Store.Settle pay", "Season.Print", "View.Texts Premium/Take",
                        "Season.Claim", "Refused Season.Claim 0 1", "Refused Season.Buy season",
                        "UserSettings.SettingsToString"});
    for (const char* const line :
         {"claimable 2\nbought yes\n", "/Label: Take\n", "claimed 0 0\nclaimed 0 1\n",
          "has already been claimed", "The pass has already been bought"})
        EXPECT_TRUE(told.contains(line)) << line << told;

    // Another device is showing the offers when this save arrives.
    options.dataFolder = folder / "other";
    told = RunCommands(
        {"Input.Press SeasonPassFeatureButton", "Wait 1", "Input.Press Close", "Wait 1",
         "Input.Press Get", "Wait 1", "View.Stack",
         "UserSettings.MergeFromString " + told.substr(told.find("{\"privateSettings\"")), "Wait 1",
         "View.Stack"});
    EXPECT_TRUE(told.contains("SeasonPassPurchaseView\nSeasonPassMainView\n")) << told;
    EXPECT_TRUE(told.ends_with("}\nSeasonPassMainView\nMainView\n")) << told;
}

TEST_F(SeasonGameTest, SupportCanGiveThePass) {
    const std::string told = RunFromSeasonIntro(
        {"Input.Press Close", "Support.Write My pass is gone",
         "Service.SendGift SeasonPass.UnlockPremium 1", "Support.Claim", "Season.Print"});
    EXPECT_TRUE(told.contains("bought yes\n")) << told;
}

// Three days before the end, players who have come far see what the pass would open at once.
TEST_F(SeasonGameTest, ReminderLeadsToThePurchaseOfThePass) {
    const std::string told =
        RunFromSeasonIntro({"Input.Press Open",
                            "Input.Press Close",
                            "Input.Press Stage1/Drawn/Premium",
                            "View.Texts Says",
                            "Input.Press SeasonPassMainView/Safe/Close",
                            "Items.Give SeasonPass2.Points 30",
                            Format("Clock.Forward {0}", fourWeeks - 3 * 86400),
                            home,
                            "View.Texts Rows",
                            "Input.Press Get",
                            "Input.Press Buy2",
                            "Input.Press Pay",
                            "View.Stack",
                            "Input.Press Great",
                            "Season.Print",
                            "Input.Press SeasonPassMainView/Safe/Close",
                            home,
                            "View.Stack",
                            "Device.Message onOpenUrl harbour-tailor://season-pass",
                            "View.Stack",
                            "Input.Press SeasonPassMainView/Safe/Close",
                            Format("Clock.Forward {0}", 3 * 86400),
                            "Input.Press SeasonPassFeatureButton",
                            "View.Stack",
                            "Input.Press Close",
                            "Season.Print"});
    for (const char* const line :
         {"Says: With the season pass, this waits for you here.\n",
          "/CustomizationItemRewardIcon/Icon/Name: ",
          "SeasonPassPurchasedView\nSeasonPassMainView\nMainView\n",
          "stage 17 29\nclaimable 36\nbought yes\n", "\nMainView\nSeasonPassMainView\nMainView\n",
          "\nSeasonPassEndView\nMainView\nseason none\n"})
        EXPECT_TRUE(told.contains(line)) << line << told;
}

// If the link is opened twice while another pop-up is shown, the season's view follows that pop-up,
// and only once.
TEST_F(SeasonGameTest, LinkWaitsForTheOpenPopUp) {
    const std::string link = "Device.Message onOpenUrl harbour-tailor://season-pass";
    const std::string told =
        RunFromSeasonIntro({"Input.Press Close", "Service.Begin special-offer/harbour", home, link,
                            link, "Input.Press Close", "View.Stack", "Input.Press Close",
                            "Input.Press SeasonPassMainView/Safe/Close", "View.Stack"});
    EXPECT_TRUE(told.ends_with("SeasonPassInfoView\nSeasonPassMainView\nMainView\nMainView\n"))
        << told;
}

TEST_F(SeasonGameTest, TheCalendarsSeasonsCanBePlayedToTheEnd) {
    const std::string told =
        RunCommands({"Season.Play bought", Format("Clock.Forward {0}", fourWeeks),
                     "Season.Play bought", "Season.Print", "Refused Season.Claim"});
    for (const char* const line : {"paid 1 Outfits.wrenna-frost\n",
                                   "paid 1 Outfits.wrenna-festival\n", "season none\nNo season is"})
        EXPECT_TRUE(told.contains(line)) << line << told;
}

// What was bought and taken on one device also counts on the other, and the end pays once.
TEST_F(SeasonGameTest, TwoMachinesPlayOneSeason) {
    const SharedService shared(folder);
    options.service = shared.address;
    const auto on = [this](const char* machine, std::vector<std::string> commands) {
        options.dataFolder = folder / machine;
        return RunCommands(std::move(commands));
    };
    on("data", {"Account.SignIn Odile", "Level 40", "Service.Begin season-pass-2", home,
                "Input.Press Close", "Items.Give SeasonPass2.Points 3", "Cloud.Synchronize"});
    std::string told = on("other", {"Account.SignIn Odile", "Season.Claim 0 0", "Season.Buy season",
                                    "Input.Press Pay", "Wait 1", "Cloud.Synchronize"});
    EXPECT_TRUE(told.contains("claimed 0 0")) << told;

    told = on("data",
              {"Season.Print", "Refused Season.Claim 0 0", "Refused Season.Buy season",
               "Season.Claim 0 1", Format("Clock.Forward {0}", fourWeeks), home,
               "Input.Press Close", "Wait 3", "Season.Print", "Items.Print", "Cloud.Synchronize"});
    for (const char* const line : {"claimable 3\nbought yes\n", "has already been claimed",
                                   "The pass has already been bought", "season none\n"})
        EXPECT_TRUE(told.contains(line)) << line << told;
    const auto held = [](const std::string& all) {
        const std::size_t coins = all.find("Inventory.Coin ");
        return coins == all.npos ? "?" : all.substr(coins, all.find('\n', coins) - coins);
    };
    const std::string paid = held(told);
    EXPECT_NE(paid, "Inventory.Coin 0");
    told = on("other", {home, "Wait 1", "Season.Print", "Items.Print"});
    EXPECT_TRUE(told.contains("season none\n")) << told;
    EXPECT_EQ(held(told), paid);
}
