// An hour of Shimmerfest: players join, light jars with magics, and are paid once.
#include "engine/files/child_process.h"
#include "foundation/text/format.h"
#include "game_run.h"

namespace {
constexpr auto mainScreenAgain = "FullScreenManager.ChangeToSameScreen",
               printFeast = "MagicTournament.Print", beginFeast = "Service.Begin magic-tournament",
               joinFeast = "MagicTournament.Join", anHourLater = "Clock.Forward 3700",
               printItems = "Items.Print";
}

TEST_F(GameTest, ShimmerfestIsJoinedPlayedAndPaidOnce) {
    const std::string told = RunCommands({"Level 37",
                                          printFeast,
                                          beginFeast,
                                          mainScreenAgain,
                                          "View.Stack",
                                          "Player.Name Ada",
                                          joinFeast,
                                          "Service.Rival magic-tournament 400",
                                          "Levels.Play",
                                          "MagicTournament.Tokens 9",
                                          "Input.Key Escape",
                                          "Input.Press GiveUp",
                                          "View.Texts Amount",
                                          "Input.Press KeepPlaying",
                                          "MagicTournament.Tokens 21",
                                          "Levels.Win",
                                          "Levels.Rewards",
                                          "Input.Press Continue",
                                          "Input.Press GoHome",
                                          printFeast,
                                          "Refused MagicTournament.Settle",
                                          "Refused MagicTournament.Join",
                                          anHourLater,
                                          printFeast,
                                          "MagicTournament.Settle",
                                          "Refused MagicTournament.Settle",
                                          "Refused MagicTournament.Join",
                                          "Inventory.Give Coin 1000",
                                          joinFeast,
                                          printFeast});
    EXPECT_TRUE(
        told.starts_with("Level 37 is next\nrun none\nMagicTournamentInfoView\n"
                         "MagicTournamentIntroView\nMainView\n"))
        << told;
    EXPECT_TRUE(told.contains("MagicTournamentConsequence/Amount: 9\n")) << told;
    EXPECT_TRUE(told.contains("row MagicTournament.Tokens 30\n")) << told;
    EXPECT_TRUE(told.contains(" running 3")) << told;
    EXPECT_TRUE(told.contains("\nscore 30\ntokens 0\nretries 0\nplace 1 400 ")) << told;
    EXPECT_TRUE(told.contains(" 30 Ada\n")) << told;
    EXPECT_TRUE(told.contains("There is no prize to claim\nThe player has already joined\n"))
        << told;
    EXPECT_TRUE(told.contains(" over 0\n")) << "a retry has no time before the prize: " << told;
    EXPECT_TRUE(told.contains("There is no prize to claim\nAnother run costs 300 coins\n")) << told;
    EXPECT_TRUE(told.contains("\nscore 0\ntokens 0\nretries 1\n")) << told;
}

// The player joins without a name, looks at the standings, plays, and takes the prize.
TEST_F(GameTest, ShimmerfestCanBePlayedByTouchAlone) {
    const std::string feast = "Input.Press MagicTournament", stack = "View.Stack",
                      close = "Input.Press Close", tap = "Input.Press TapArea";
    const std::vector<std::string> told = RunCases({
        {"Level 37", beginFeast, mainScreenAgain, close, close, "Wait 1", feast,
         "Input.Press Start", stack, "Input.Press Confirm", "Wait 1", "View.Texts RewardView", tap,
         "Wait 4", printFeast},
        {feast, "View.Texts MagicTournamentMainView", "Input.Press Info", stack, close, close,
         "Wait 1", stack},
        {"Service.Away on",
         "Wait 2",
         feast,
         "View.Texts BasicDialogView",
         "Input.Press First",
         "Service.Away off",
         "Wait 2",
         "Levels.Play",
         "MagicTournament.Tokens 900",
         "Levels.Win",
         "Input.Press Continue",
         "Input.Press GoHome",
         "Wait 4",
         anHourLater,
         "Wait 1",
         "View.Texts MagicTournament",
         feast,
         "View.Texts MagicTournamentEndView",
         "Input.Press Buttons/Claim",
         "Wait 1",
         stack,
         tap,
         tap,
         "Wait 4",
         printFeast,
         feast,
         "View.Texts MagicTournamentIntroView",
         "Clock.Forward 259200",
         "Input.Press Retry",
         "Wait 1",
         "View.Texts BasicDialogView"},
    });
    EXPECT_TRUE(told[0].contains("ProfileEditView\n")) << told[0];
    EXPECT_TRUE(told[0].contains("Shimmerfest has begun")) << told[0];
    EXPECT_TRUE(told[0].contains("\nyou ")) << told[0];
    const std::string place = told[0].substr(told[0].find("\nyou ") + 5);  // "3 0 Tomas\n…"
    EXPECT_TRUE(told[1].contains("Name: " + place.substr(4, place.find('\n') - 4) + "\n"))
        << told[0] << told[1];
    EXPECT_TRUE(
        told[1].ends_with("MagicTournamentInfoView\nMagicTournamentMainView\nMainView\n"
                          "MainView\n"))
        << told[1];
    for (const char* const seen :
         {"connected to the internet", "MagicTournament/Claim/Label: Claim", "Place: #1\n",
          "\nRewardView\n", " settled ", "Retry/Price: 300", "This one is over."})
        EXPECT_TRUE(told[2].contains(seen)) << seen << " in " << told[2];
}

TEST_F(GameTest, ShimmerfestButtonShowsTheFinalRank) {
    const std::string told = RunCommands(
        {"Level 37", "Player.Name Ada", beginFeast, mainScreenAgain, joinFeast, "Levels.Play",
         "Board.Place m", "Board.Detonate", "Levels.Win", "Input.Press Continue",
         "Input.Press GoHome", "Wait 4", printFeast, "Service.Rival magic-tournament 400",
         anHourLater, "Input.Press MagicTournament", "View.Texts"});
    const auto after = [&](std::string_view words) {
        const std::size_t at = told.find(words) + words.size();
        return told.substr(at, told.find('\n', at) - at);
    };
    EXPECT_GT(std::atoi(after("\nscore ").c_str()), 3) << "the magic must have lit jars: " << told;
    EXPECT_NE(after("Scene/Place: #"), "1") << told;
    EXPECT_EQ(after("MagicTournament/Place/Number: "), after("Scene/Place: #")) << told;
}

// Players who only compete with made-up ones get their prize without the service.
TEST_F(GameTest, ShimmerfestNeedsNoService) {
    const std::string told = RunCommands(
        {"Level 37", "Player.Name Ada", beginFeast, mainScreenAgain, "MagicTournament.Simulate on",
         joinFeast, "Levels.Play", "MagicTournament.Tokens 900", "Levels.Win",
         "Input.Press Continue", "Input.Press GoHome", anHourLater, "MagicTournament.Settle",
         printFeast, "Service.Requests", printItems});
    EXPECT_TRUE(told.contains(" settled ")) << told;
    EXPECT_TRUE(told.contains("\nyou 1 900 Ada\n")) << told;
    EXPECT_FALSE(told.contains("generic-tournament")) << told;
    EXPECT_TRUE(told.contains("Inventory.Coin 347\n")) << told;
}

// The player has signed in since joining, and only comes back after the end.
TEST_F(GameTest, AClosedShimmerfestPaysAsSoonAsTheServiceAnswers) {
    const std::string told = RunCommands({"Level 37",
                                          beginFeast,
                                          mainScreenAgain,
                                          "Player.Name Ada",
                                          joinFeast,
                                          "Account.SignIn Odile",
                                          "Clock.Forward 259200",
                                          "Service.Away on",
                                          mainScreenAgain,
                                          "View.Stack",
                                          printFeast,
                                          "Service.Away off",
                                          mainScreenAgain,
                                          "View.Stack",
                                          "Input.Press TapArea",
                                          "Input.Press TapArea",
                                          "Wait 4",
                                          "View.Stack",
                                          printFeast,
                                          printItems});
    EXPECT_TRUE(told.contains("MainView\nrun magic-tournament-")) << told;
    EXPECT_TRUE(told.contains(" over 0\n")) << told;
    EXPECT_TRUE(told.contains("RewardView\nMainView\nMainView\nrun none\n")) << told;
    EXPECT_TRUE(told.contains("Inventory.Coin 25\n")) << told;
}

// While the player is signed out, others on this device don't see the prize.
TEST_F(GameTest, ShimmerfestPrizeWaitsForTheNextSignIn) {
    const std::string told =
        RunCommands({"Level 37", "Account.SignIn Odile", beginFeast, mainScreenAgain, joinFeast,
                     "Account.SignOut", anHourLater, mainScreenAgain, "Wait 1", "View.Stack",
                     "Account.SignIn Odile", mainScreenAgain, "Wait 1", "View.Stack"});
    EXPECT_TRUE(told.ends_with("\nMainView\nMagicTournamentEndView\nMainView\n")) << told;
}

TEST_F(GameTest, AGuestsPlaceInShimmerfestIsNotPaidForTheAccounts) {
    const std::string told = RunCommands(
        {"Level 37", "Player.Name Odile", "Account.SignIn Odile", "Account.SignOut", beginFeast,
         mainScreenAgain, joinFeast, "Account.SignIn Odile", mainScreenAgain, "Wait 1",
         "Account.SignOut", "Clock.Forward 259200", mainScreenAgain, "Wait 2", "View.Stack",
         "Account.SignIn Odile", mainScreenAgain, "Wait 2", "View.Stack"});
    EXPECT_TRUE(told.ends_with("\nMainView\nRewardView\nMainView\n")) << told;
}

TEST_F(GameTest, SigningInOrOutKeepsTheRunningHour) {
    const std::string told =
        RunCommands({"Level 37", beginFeast, mainScreenAgain, joinFeast, "Account.SignIn Odile",
                     mainScreenAgain, "Wait 1", printFeast, "Account.SignOut",
                     "Account.SignIn Odile", mainScreenAgain, "Wait 1", printFeast});
    const std::size_t first = told.find(" running 3");
    EXPECT_NE(told.find(" running 3", first + 1), std::string::npos) << told;
}

// No level is won afterwards, so nothing else would send the points.
TEST_F(GameTest, FailedRequestKeepsShimmerfestPoints) {
    for (const char* const how : {"500", "lost"}) {
        options.dataFolder = folder / how;
        RunCommands({"Level 50", "Player.Name Ada", beginFeast, mainScreenAgain, joinFeast,
                     "Levels.Play", "MagicTournament.Tokens 80",
                     Format("Service.Answer /game/v3/generic-tournament/submit {0} 1", how),
                     "Levels.Win", "Input.Press LevelCompletedView/Continue", "Input.Press GoHome",
                     "Wait 1"});
        const std::string told =
            RunCommands({anHourLater, mainScreenAgain, "View.Texts MagicTournamentEndView"});
        EXPECT_TRUE(told.contains("Scene/Place: #1\n")) << how << '\n' << told;
    }
}

TEST_F(GameTest, PrizesComeOneAfterTheOther) {
    FetchThemes();
    const std::string told = RunCommands(
        {"Level 50", "Player.Name Ada", "Service.Begin season-pass-2 5000", mainScreenAgain,
         "Input.Press Close", "Wait 1", "Service.Begin magic-tournament 5000", mainScreenAgain,
         joinFeast, "Clock.Forward 9000", mainScreenAgain, "View.Stack", "Input.Press Close",
         "Input.Press TapArea", "Wait 4", "View.Stack", "View.Texts RewardView"});
    EXPECT_TRUE(told.contains("SeasonPassEndView\nMainView\nRewardView\nMainView\n")) << told;
    EXPECT_TRUE(told.contains("Title: Shimmerfest Ranking Rewards!\n")) << told;
}

TEST_F(GameTest, ARetryOfShimmerfestCostsOnceWheneverTheGameIsKilled) {
    RunCommands({"Level 37", beginFeast, "Player.Name Ada", "Shop.Open", joinFeast,
                 "Inventory.Give Coin 1000"});
    for (const int frames : {60, 150}) {
        options.commands = {anHourLater, Format("KillAfter {0}", frames), joinFeast, "Wait 60"};
        RunInChild([&] { Play(); });
        const std::string told = RunCommands({anHourLater, printFeast, printItems});
        EXPECT_TRUE(told.contains("retries 1\n") ? told.contains("Coin 725\n")
                    : told.contains(" settled ") ? told.contains("Coin 1025\n")
                                                 : told.contains("Coin 1000\n"))
            << frames << '\n'
            << told;
        if (told.contains("retries 1\n")) break;
    }
}

// If players close the game while the end is shown, it's shown again at the next start.
TEST_F(GameTest, ARetryOfShimmerfestHasAButtonEvenIfTheEndWasShownTwice) {
    std::string told = RunCommands({"Level 37", "Player.Name Ada", "Inventory.Give Coin 1000",
                                    beginFeast, mainScreenAgain, joinFeast, anHourLater,
                                    mainScreenAgain, "Wait 1", "View.Stack"});
    EXPECT_TRUE(told.ends_with("MagicTournamentEndView\nMainView\n")) << told;
    told = RunCommands({anHourLater, joinFeast, mainScreenAgain, "Wait 1",
                        "Input.Press MagicTournament", "View.Stack"});
    EXPECT_TRUE(told.ends_with("MagicTournamentMainView\nMainView\n")) << told;
}
