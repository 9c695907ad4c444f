// Presents by link, reviews, notifications and questions to the player: nothing is given or asked
// twice.
#include "foundation/text/format.h"
#include "game_run.h"
#include "liveops/placements/QuestionTurn.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "shared_service.h"

namespace {
struct OutreachInGame : GameTest {
    OutreachInGame() { constants.PINGMERE_APP_ID = "test"; }

    static std::string Coins(const std::string& told) {
        constexpr std::string_view start = "Inventory.Coin ";
        const std::size_t at = told.find(start) + start.size();
        return told.substr(at, told.find('\n', at) - at);
    }
    using Script = std::vector<std::string>;
    static constexpr const char* link =
        "Device.Message onOpenUrl harbour-tailor://engagement-reward/summer";
    static constexpr const char* make = "Service.GiftLink summer Inventory.Coin 200";
    static constexpr const char* open = "Input.Press Open";
};
}  // namespace

TEST_F(OutreachInGame, DecliningTheTermsAsksAgain) {
    options.facts = {{"country", "DK"}};
    EXPECT_EQ(RunCommands({"Consent.Print", "View.Stack", "Input.Press Cancel"}),
              "DK open\nUserConsentView\nBootView\n");
    EXPECT_EQ(
        RunCommands({"Input.Press Accept", "Consent.Print", "View.Stack", "Restart", "View.Stack"}),
        "DK given\nMainView\nMainView\n");
}

TEST_F(OutreachInGame, PresentArrivesOnceDespiteLostAnswers) {
    const std::string lost = "Service.Answer /game/v1/engagement-reward/";
    std::string told =
        RunCommands({make, link, lost + "get lost 1", open, "View.Stack", "Input.Press Close",
                     "Placement.Run EngagementRewards", "View.Stack"});
    EXPECT_TRUE(told.contains("EngagementRewardsFailedView")) << told;
    EXPECT_TRUE(told.ends_with("\nMainView\n")) << "it waits for the next start: " << told;
    told = RunCommands({lost + "claim lost 1", open, "View.Stack", "Items.Print"});
    EXPECT_TRUE(told.contains("EngagementRewardsFailedView")) << told;
    EXPECT_EQ(Coins(told), "0");
    told = RunCommands({open, "Items.Print"});  // the game ends with the parcel still closed
    EXPECT_EQ(Coins(told), "200");
    told = RunCommands({"View.Stack", link, open, "View.Stack", "Items.Print"});
    EXPECT_TRUE(told.starts_with("MainView\nEngagementRewardsAlreadyClaimedView\n")) << told;
    EXPECT_EQ(Coins(told), "200");
}

TEST_F(OutreachInGame, OnlyTheFirstPlayerGetsAPresent) {
    const SharedService shared(folder);
    options.service = shared.address;
    options.dataFolder = folder / "first";
    EXPECT_EQ(Coins(RunCommands({make, link, open, "Items.Print"})), "200");
    options.dataFolder = folder / "second";
    options.link = "harbour-tailor://engagement-reward/summer";  // the link starts the game
    EXPECT_EQ(Coins(RunCommands({open, "Items.Print"})), "0");
}

TEST_F(OutreachInGame, OpeningASurveyPaysOnce) {
    const Script ask{"Service.Begin external-survey", "FullScreenManager.ChangeToSameScreen",
                     "Placement.Run SurveyPlacement"};
    const auto with = [&](Script more) {
        Script all = ask;
        all.insert(all.end(), more.begin(), more.end());
        return RunCommands(std::move(all));
    };
    std::string told = with({"Input.Press Yes", "Items.Print"});
    EXPECT_EQ(Coins(told), "100") << told;
    told = RunCommands({"Placement.Run SurveyPlacement", "View.Stack", "Items.Print"});
    EXPECT_TRUE(told.starts_with("It has nothing to show now\nMainView\n")) << told;
    EXPECT_EQ(Coins(told), "100");
    EXPECT_EQ(with({"Input.Press Never", "Service.Begin external-survey",
                    "FullScreenManager.ChangeToSameScreen", "Placement.Run SurveyPlacement",
                    "View.Stack"}),
              "It has nothing to show now\nMainView\n");
}

// The coins are paid first, because the player leaves for the store and may never come back.
TEST_F(OutreachInGame, FiveStarReviewPaysWhenTheStoreOpens) {
    const std::string told = RunCommands(
        {R"(Configuration.Set ReviewConfig {"CoinsRewardAmount": 50, "CoinsRewardEnabled": true})",
         "Level 26", "Placement.Run ReviewManager", "Input.Press Star5", "View.Stack",
         "Items.Print"});
    EXPECT_TRUE(told.contains("AskForReviewRewardView\n")) << told;
    EXPECT_EQ(Coins(told), "50");
}

TEST_F(OutreachInGame, UnhappyPlayersAreAskedUntilTheyAnswer) {
    const std::string ask = "Placement.Run ReviewManager", tick = "Input.Press DontAskAgain";
    // Waits until the letter has arrived, however long the disk takes.
    done = [] { return !PlayerPrefsSignedString("AskForReview", "Opinion").Exists(); };
    const std::string told = RunCommands({"Level 26",
                                          ask,
                                          tick,
                                          tick,
                                          "Input.Press Close",
                                          "Level 52",
                                          ask,
                                          "Input.Press Star2",
                                          "Input.Press NotNow",
                                          "Level 78",
                                          ask,
                                          "Input.Press Star2",
                                          "Input.Press TellUs",
                                          "Input.Type Gulls",
                                          "Input.Drag Ribbon 0 0",  // beside the field
                                          "Input.Type !",
                                          "Input.Press Send",
                                          "View.Stack",
                                          "Input.Press Ok",
                                          "WaitUntilDone",
                                          "Service.Desk",
                                          "Level 104",
                                          ask,
                                          "View.Stack"});
    EXPECT_TRUE(told.contains("AskForReviewThankYouView\n")) << told;
    EXPECT_TRUE(told.contains("message user review 0 Gulls!\n")) << told;
    EXPECT_TRUE(told.ends_with("is next\nIt has nothing to show now\nMainView\n")) << told;
}

TEST_F(OutreachInGame, OnlyAskedPlayersArePaidForSubscribing) {
    const auto subscribe = [](Script before, Script after) {
        before.insert(before.end(),
                      {"Input.Press Address", "Input.Type a@b", "Input.Press Subscribe",
                       "View.Stack", "Input.Press Close", "Input.Press Address", "Input.Type .cd",
                       "Input.Press Subscribe"});
        before.insert(before.end(), after.begin(), after.end());
        return before;
    };
    const std::string asked = RunCommands(subscribe({"Level 46", "Placement.Run EmailSubscription"},
                                                    {"Service.Newsletter", "Items.Print"}));
    EXPECT_TRUE(asked.contains("\nInvalidEmailPopup\nEmailSubscriptionView\n")) << asked;
    EXPECT_TRUE(asked.contains("\ntest_general_en 1\n")) << asked;
    EXPECT_FALSE(asked.contains('@'));
    EXPECT_EQ(Coins(asked), "100");
    options.dataFolder = folder / "other";
    const Script open{"Input.Press Settings", "Input.Press Newsletter"};
    const std::string came = RunCommands(subscribe(open, {"View.Stack", "Items.Print"}));
    EXPECT_TRUE(came.contains("\nThankYouPopup\n")) << came;
    EXPECT_EQ(Coins(came), "0");
    options.service = "none";
    const std::string lost =
        RunCommands(subscribe(open, {"View.Stack", "Input.Press Again", "View.Texts"}));
    EXPECT_TRUE(lost.contains("\nNotSentPopup\nEmailSubscriptionView\n")) << lost;
    EXPECT_TRUE(lost.contains("Address/Typed: a@b.cd\n")) << lost;
}

TEST_F(OutreachInGame, QuittingAtTheNewslettersQuestionDelaysTheNextOne) {
    const std::string ask = "Placement.Run EmailSubscription", nothing = "nothing to show now\n";
    const std::string asked = RunCommands({"Level 46", ask, "View.Stack"});
    EXPECT_TRUE(asked.contains("\nEmailSubscriptionView\n")) << asked;
    EXPECT_TRUE(RunCommands({ask}).ends_with(nothing));
}

TEST_F(OutreachInGame, NoticesAnnounceFullLivesAndNewFeatures) {
    const auto ids = [this](Script commands) {
        commands.emplace_back("Notifications.Print");
        std::string all;
        for (const std::string_view line : Split(RunCommands(std::move(commands)), '\n'))
            if (line.contains(" 20")) all += std::string(line.substr(0, line.find(' '))) + " ";
        return all;
    };
    EXPECT_EQ(ids({"Inventory.Deplete Life"}), "week_offline lives-regenerated ");
    EXPECT_EQ(ids({"Inventory.Give Life 1", "Service.Calendar on", "Cloud.Synchronize"}),
              "week_offline ")
        << "locked features must not send notices";
    EXPECT_EQ(ids({"Service.Calendar on", "Cloud.Synchronize", "Level 40"}),
              "week_offline season-pass-2 level-rush-2 ")
        << "features send notices once they are unlocked";
    EXPECT_EQ(Refusals({"Notifications.Show moths", "Notifications.Open moths"}),
              "No notification \"moths\" is scheduled\nNo notification \"moths\" is scheduled\n");
}

TEST_F(OutreachInGame, ServiceCanSendNotifications) {
    const std::string told =
        RunCommands({"Service.Push Quenby The bag is full.", "Wait 35", "Log.Latest"});
    EXPECT_TRUE(told.contains("HandleNotificationReceived")) << told;
}

TEST_F(OutreachInGame, ServiceServesItsWebPages) {
    const std::string told = RunCommands({"Web.Get service:/store/harbour-tailor",
                                          "Web.Get service:/store/harbour-tailor/review",
                                          "Web.Get service:/survey?userID=a&language=ZH_HANS"});
    EXPECT_EQ(std::ranges::count(told, '\n'), 3) << told;
    EXPECT_FALSE(told.contains("answered")) << told;
}

// Several questions are due on the first return, and each "no" makes room for the next one.
TEST_F(OutreachInGame, NeverAsksTwoThingsOnOneReturn) {
    addCommands = [](Commands& commands) {
        commands.Add("Ask", "", [] { QuestionTurn::areAutomatic = true; });
    };
    Script commands{"Service.Begin external-survey", "Level 60", "Inventory.Deplete Life", "Ask"};
    for (int i = 0; i < 5; ++i)
        commands.insert(commands.end(), {"FullScreenManager.ChangeToSameScreen", "View.Stack",
                                         "Refused Input.Press Panel/Close", "View.Stack"});
    std::string asked, before;
    for (const std::string_view line : Split(RunCommands(std::move(commands)), '\n')) {
        const bool isQuestion = line.starts_with("AskForNotif") || line == "InvitationView" ||
                                line == "EmailSubscriptionView";
        if (isQuestion) asked += std::string(line) + " ";
        EXPECT_FALSE(isQuestion && before.contains("was carried out")) << line;
        before = line;
    }
    EXPECT_EQ(asked, "AskForNotificationsView EmailSubscriptionView InvitationView ");
}
