// The jam as players see it: no prize is lost or paid twice, however the game ends.
#include "engine/files/child_process.h"
#include "game_run.h"

#include <csignal>

namespace {
constexpr auto print = "FloorIsLava.Print", begin = "Service.Begin battle-royale 86400",
               open = "Input.Press FloorIsLava", goOn = "Input.Press Continue",
               start = "FloorIsLava.StartSprint", activate = "BattleRoyale.TryActivate",
               allWon = "Levels.Visit won won won won won:home", coins = "Items.Print",
               look = "View.Stack";

std::string LineWith(const std::string& told, std::string_view begins) {
    const std::size_t at = told.rfind(begins);
    return at == told.npos ? "" : told.substr(at, told.find('\n', at) - at);
}
}  // namespace

TEST_F(GameTest, JamInvitesPlayersAndPaysTheSurvivors) {
    const std::string told = RunCommands({"Level 31",
                                          begin,
                                          "Refused " + std::string(activate),
                                          "Levels.Visit won:home",
                                          look,
                                          goOn,
                                          look,
                                          goOn,
                                          look,
                                          goOn,
                                          "Wait 1",
                                          look,
                                          allWon,
                                          print,
                                          open,
                                          look,
                                          goOn,
                                          "Wait 5",
                                          look,
                                          print,
                                          "SideButtons.Print",
                                          coins});
    EXPECT_TRUE(told.contains("The challenge can't start")) << told;
    EXPECT_TRUE(
        told.contains("decision home\nFloorIsLavaIntroView\nMainView\n"
                      "FloorIsLavaLobbyView\nMainView\nFloorIsLavaMainView\nMainView\n"
                      "MainView\n"))
        << told;
    EXPECT_TRUE(told.contains("sprint completed\nattempt 1\nlevels 5 of 5\n")) << told;
    EXPECT_TRUE(told.contains("FloorIsLavaRewardView\nMainView\nMainView\n")) << told;
    EXPECT_TRUE(told.contains("prize paid")) << told;
    EXPECT_FALSE(LineWith(told, "Right").contains("FloorIsLava")) << told;
    const int share = std::stoi(LineWith(told, "share ").substr(6));
    EXPECT_GT(share, 100) << told;
}

TEST_F(GameTest, OtherPlayersContinueAfterALostLevel) {
    const std::string told = RunCommands({"Level 32",
                                          begin,
                                          activate,
                                          start,
                                          "Levels.Play",
                                          "Levels.Lose",
                                          "Input.Press Close",
                                          "Input.Press Close",
                                          look,
                                          "Wait 8",  // everybody who falls has fallen
                                          "View.Texts FloorIsLavaMainView",
                                          "Input.Press Info",
                                          "View.Texts FloorIsLavaInfoView",
                                          "Input.Press Close",
                                          goOn,
                                          look,
                                          "Refused " + std::string(start),
                                          goOn,
                                          "Input.Press Close",
                                          "Wait 1",
                                          look,
                                          print,
                                          "Clock.Forward 900",
                                          "Wait 2",
                                          print});
    EXPECT_TRUE(told.contains("FloorIsLavaMainView\n")) << told;
    EXPECT_TRUE(told.contains("Lost: Plop! You are out for now.")) << told;
    EXPECT_FALSE(told.contains("Players/Number: 100/")) << told;
    EXPECT_TRUE(told.contains("Words: Start with 100 players!")) << told;
    EXPECT_TRUE(told.contains("FloorIsLavaIntroView\n")) << told;
    EXPECT_TRUE(told.contains("The pause lasts another")) << told;
    EXPECT_TRUE(told.contains("sprint failed\nattempt 1\nlevels 0 of 5\n")) << told;
    EXPECT_TRUE(told.contains("sprint ready\nattempt 1\n")) << told;
}

TEST_F(GameTest, OpeningTheJamTooLateSaysThatItIsOver) {
    const std::string told = RunCommands({"Level 32", begin, activate, open, "Clock.Forward 86500",
                                          "Wait 1", "View.Texts FloorIsLavaIntroView", goOn, look});
    EXPECT_TRUE(told.contains("Over: Time's up.")) << told;
    EXPECT_TRUE(told.ends_with("The floor is jam\nMainView\n")) << told;
}

// The player finds out by pressing the jam's button, or on the next return to the main screen.
TEST_F(GameTest, PlayerInASprintIsToldThatTheJamHasEnded) {
    const std::string told = RunCommands(
        {"Level 32", begin, activate, start, "Levels.Visit won won:home", "Clock.Forward 86500",
         open, look, "Input.Press Leaves", home, look, "Input.Press Leaves", home, look});
    EXPECT_TRUE(
        told.ends_with("FloorIsLavaIntroView\nMainView\nFloorIsLavaIntroView\nMainView\n"
                       "MainView\n"))
        << told;
}

TEST_F(GameTest, NoOfferRightAfterTheJamPrize) {
    FetchThemes();
    const std::string told =
        RunCommands({"Level 45", begin, activate, start, "BattleRoyale.SetSuccessIndex 4",
                     "Service.Begin endless-offer 90000", "Levels.Play", "Levels.Win",
                     "Input.Press LevelCompletedView/Continue", "Input.Press GoHome", goOn, goOn,
                     look, home, look});
    EXPECT_TRUE(told.ends_with("\nMainView\nEndlessOfferMainView\nMainView\n")) << told;
}

// A run can make more players fall in hard levels than in others.
TEST_F(GameTest, HardLevelsEliminateMorePlayers) {
    const std::string run = R"({"progressRequiredForCompletion": 5, "startingNumberOfPlayers": 100,
        "rewards": {"items": [{"id": "Inventory.Coin", "amount": 2000}]},
        "customSettings": {"_type_": "FloorIsLavaCustomSettings", "fsr": {"f": 60, "t": 75},
                           "psr": [{"f": 90, "t": 96}]},
        "usePrecalculatedAlgorithm": true, "precalculatedSettings": {
            "finalPlayersAmount": [{"amountOfPlayers": 8, "weight": 1}],
            "levelTypeEliminationWeights": [
                {"levelType": "normal", "weightRange": {"minWeight": 1, "maxWeight": 1}},
                {"levelType": "hard", "weightRange": {"minWeight": 10, "maxWeight": 10}}]}})";
    std::vector<std::string> commands{"Level 32", std::string(begin) + " " + run, activate, start};
    for (int i = 0; i < 5; ++i) commands.insert(commands.end(), {"Levels.Visit won:home", print});
    const std::string told = RunCommands(std::move(commands));
    // fallen…: the most players who fell in one level
    int before = 100, fallenInHard = 0, fallenElsewhere = 0;
    bool isHard = false;
    for (const std::string_view line : Split(told, '\n')) {
        if (line.starts_with("level ")) isHard = line.ends_with(".hard");
        if (!line.starts_with("players ")) continue;
        const int now = std::atoi(line.data() + 8);
        int& fallen = isHard ? fallenInHard : fallenElsewhere;
        fallen = std::max(fallen, before - now);
        before = now;
    }
    EXPECT_EQ(before, 8) << told;
    EXPECT_GT(fallenInHard, 3 * fallenElsewhere) << told;
}

// The game is killed while the prize is shown, and right after the touch that pays it.
TEST_F(GameTest, JamPrizeIsPaidOnceDespiteACrash) {
    int framesToLive = 0;
    addCommands = [&](Commands& commands) {
        commands.Add("Die", "", [&] { return KillAfter(framesToLive); });
    };
    const std::string before =
        RunCommands({"Level 32", begin, activate, start, allWon, print, coins});
    const int share = std::stoi(LineWith(before, "share ").substr(6));
    const int held = std::stoi(LineWith(before, "Inventory.Coin ").substr(15));
    const std::filesystem::path won = options.dataFolder;
    for (const std::vector<std::string>& last :
         {std::vector<std::string>{open, "Die"}, {open, goOn, "Die"}}) {
        options.dataFolder = folder / std::to_string(++framesToLive);
        std::filesystem::copy(won, options.dataFolder, std::filesystem::copy_options::recursive);
        options.commands = last;
        RunInChild([&] { Play(); });
        std::string told = RunCommands({print, coins});
        if (told.contains("prize open")) told = RunCommands({open, goOn, "Wait 5", print, coins});
        EXPECT_TRUE(told.contains("prize paid")) << told;
        EXPECT_EQ(LineWith(told, "Inventory.Coin "),
                  "Inventory.Coin " + std::to_string(held + share));
    }
}

TEST_F(GameTest, EndOfTheJamPaysUnclaimedPrizes) {
    const std::string told = RunCommands({"Level 32", begin, activate, start, allWon, print, coins,
                                          "Clock.Forward 86500", home, look, "View.Texts",
                                          "Input.Press TapArea", "Wait 4", print, coins});
    EXPECT_TRUE(told.contains("RewardView\nMainView\n")) << told;
    EXPECT_TRUE(told.contains("Here are your unclaimed rewards!")) << told;
    EXPECT_TRUE(told.contains("run none\n")) << told;
    const int share = std::stoi(LineWith(told, "share ").substr(6));
    const int held = std::stoi(told.substr(told.find("Inventory.Coin ") + 15));
    EXPECT_EQ(LineWith(told, "Inventory.Coin "), "Inventory.Coin " + std::to_string(held + share));
}

TEST_F(GameTest, OfflineMessageReplacesTheJam) {
    const std::string told = RunCommands(
        {"Level 32", begin, activate, start, "Levels.Visit won:home", "FloorIsLava.CanShowButton",
         "Service.Away on", "Wait 2", "FloorIsLava.CanShowButton", "SideButtons.Print",
         "FloorIsLava.OpenMainView", "View.Texts"});
    EXPECT_TRUE(told.contains("yes\nno\nLeft\nRight\n")) << told;
    EXPECT_TRUE(told.contains("to take part in the challenge")) << told;
}

TEST_F(GameTest, InvalidCalendarSettingsStartNoJam) {
    const std::string run = "Service.Begin battle-royale 3600 ";
    const std::string told = Refusals({start, "FloorIsLava.OpenMainView", "BattleRoyale.SetSuccess",
                                       "BattleRoyale.TryDeactivate"});
    EXPECT_EQ(told,
              "No run of the challenge is active\nNo run of the challenge is active\n"
              "No run of the challenge is active\nThere is no run, or it isn't over yet\n");
    for (const char* const wrong :
         {R"({"progressRequiredForCompletion": 5, "startingNumberOfPlayers": 100, "rewards": {}})",
          R"({"progressRequiredForCompletion": 5, "startingNumberOfPlayers": 100,)"
          R"( "rewards": {"items": [{"id": "Inventory.Coin", "amount": 9}]},)"
          R"( "customSettings": {"_type_": "Moths"}})"}) {
        const std::string said =
            RunCommands({"Level 32", run + wrong, "Refused " + std::string(activate), home, print});
        EXPECT_TRUE(said.contains("The challenge can't start")) << said;
        EXPECT_TRUE(said.contains("run none")) << said;
    }
}
