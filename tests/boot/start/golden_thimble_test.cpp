// The Golden Thimble as players see it after the story, from the first pop-up to the prizes.
#include "engine/files/child_process.h"
#include "foundation/text/format.h"
#include "game_run.h"
#include "mainflow/IRewardWidget.h"
#include "shared_service.h"

namespace {
constexpr auto thimblePrint = "EocTournament.Print", thimbleJoin = "EocTournament.Join",
               thimbleSettle = "EocTournament.Settle", toMainScreen = "Input.Press GoHome",
               sixDaysLater = "Clock.Forward 518400",
               thimbleBegins = "Service.Begin end-of-content-tournament";

// The numbers of all lines such as "score 60".
std::vector<int> NumbersOf(std::string_view name, const std::string& told) {
    std::vector<int> numbers;
    for (const std::string_view line : Split(told, '\n'))
        if (line.starts_with(name) && line.substr(name.size()).starts_with(' '))
            numbers.push_back(std::atoi(std::string(line.substr(name.size())).c_str()));
    return numbers;
}

// Commands that set how the service answers requests for the player's document, and changes to it.
// With an error, the device neither receives nor sends any progress.
std::vector<std::string> AnswerDocumentRequests(const char* answer) {
    return {Format("Service.Answer /game/v1/user-settings/get {0}", answer),
            Format("Service.Answer /game/v2/user-settings/patch {0}", answer)};
}

int CoinsIn(const std::string& told) { return NumbersOf("Inventory.Coin", told).at(0); }
}  // namespace

struct GoldenThimbleGame : GameTest {
    std::string RunAfterTheStory(std::vector<std::string> commands) {
        commands.insert(commands.begin(), {"Level 71", "Items.Give Inventory.star 20000",
                                           "Player.Name Ada", thimbleBegins});
        return RunCommands(std::move(commands));
    }
};

// Prints which widget points fly to.
static void TellWhoTakesPoints() {
    const Node& view = *NodeTree::Current().Root().FindNodes("LevelCompletedView").at(0);
    for (IRewardWidget* const widget : view.FindAllBelow<IRewardWidget>())
        if (widget->SupportsId("AttemptTournamentPoint"))
            PrintLine("taken by " + widget->GetNode().name);
}

TEST_F(GoldenThimbleGame, FollowsTheStoryAndIsPaidOnce) {
    addCommands = [](Commands& commands) {
        commands.Add("WhoTakes", "", [] { TellWhoTakesPoints(); });
    };
    const std::string told = RunAfterTheStory({"Refused EocTournament.Settle",
                                               thimbleJoin,
                                               "Refused EocTournament.Join",
                                               "Levels.Next",
                                               "Levels.Play",
                                               "Levels.Lose",
                                               toMainScreen,
                                               "View.Texts Costs",
                                               toMainScreen,
                                               "View.Texts Worth",
                                               "Input.Press Close",
                                               thimblePrint,
                                               "Levels.Play",
                                               "Wait 2",
                                               "View.Texts Token",
                                               "Input.Press Strip/Info",
                                               "View.Stack",
                                               "Input.Press InfoView/Safe/Panel/Close",
                                               "Levels.Win",
                                               "Levels.Rewards",
                                               "WhoTakes",
                                               toMainScreen,
                                               "EocTournament.Open",
                                               "View.Stack",
                                               "Input.Press Info",
                                               "View.Stack",
                                               "Input.Press Close",
                                               "Input.Press Close",
                                               sixDaysLater,
                                               thimblePrint,
                                               thimbleSettle,
                                               "Refused EocTournament.Settle",
                                               thimblePrint,
                                               "Items.Print"});
    EXPECT_TRUE(
        told.contains("There are no prizes to claim\nThe player has already joined\nnumber 71\n"))
        << told;
    EXPECT_TRUE(told.contains("context eocattemptstournament.normal.normal\n")) << told;
    EXPECT_TRUE(told.contains("/EOCRewardWidget/Amount: 60\n")) << told;
    EXPECT_TRUE(told.contains("\nscore 0\nsent yes\nattempts 1\nnext 60\n")) << told;
    EXPECT_TRUE(told.contains("/Token/Number: 60\n")) << "the needle must have moved on\n" << told;
    EXPECT_TRUE(told.contains("\nInfoView\nGameView\n")) << told;
    EXPECT_TRUE(told.contains("row AttemptTournamentPoint 60\n")) << told;
    EXPECT_TRUE(
        told.contains("\ntaken by TournamentFeatureButton\nLeaderboardView\nMainView\n"
                      "InfoView\nLeaderboardView\n"))
        << told;
    EXPECT_TRUE(told.contains(" over 0\nscore 60\nsent yes\n")) << told;
    EXPECT_TRUE(told.contains("There are no prizes to claim\nrun none\n")) << told;
    EXPECT_EQ(CoinsIn(told), 37 + 50 + 350)
        << "coins for the level, for the rank, and for the shared goals\n"
        << told;
}

// The player has no name yet, and the service refuses to say how the tournament has ended. Once the
// tournament is switched off, its run is removed.
TEST_F(GoldenThimbleGame, ShowsErrorsAndRankChanges) {
    const std::string button = "Input.Press EocTournament/Round", stack = "View.Stack",
                      refuse = "Service.Answer /game/v3/generic-tournament/";
    const std::vector<std::string> told = RunCases({
        {"Level 71", "Items.Give Inventory.star 20000", thimbleBegins, refuse + "join -18 3", home,
         "Input.Press Info", stack, "Input.Press Close", "Input.Press Close", "Wait 1",
         "Input.Key Escape", "View.Texts BasicDialogView", "Input.Press First"},
        {button, "Wait 1", "View.Stack", "Input.Press Confirm", "Wait 1", button, "Wait 1",
         "Input.Press First/Box", "View.Texts First", "Input.Press Close"},
        {refuse + "present -9 9", refuse + "status -9 9", sixDaysLater, button, "Wait 1",
         "View.Texts ErrorView", refuse + "present normal", refuse + "status normal", thimbleBegins,
         thimbleJoin, thimblePrint},
        {R"(Service.Configure LumoraEocTournament {"Enabled": false})", home, thimblePrint},
        {"View.Show Gallery/Standings", "Input.Press Climb", "Wait 2", "View.Texts Ranks"},
    });
    EXPECT_TRUE(told[0].contains("\nInfoView\nIntroView\nMainView\n")) << told[0];
    EXPECT_TRUE(told[0].contains("Your profile couldn't be created")) << told[0];
    EXPECT_TRUE(told[1].starts_with("ErrorView\nMainView\n")) << told[1];
    EXPECT_TRUE(told[1].contains("TournamentRewardIcon/Amount/Number: 300\n")) << told[1];
    EXPECT_TRUE(told[2].contains("Message: The board can't be read right now.\n")) << told[2];
    EXPECT_TRUE(told[2].contains(" running 43"))
        << "the player first gets the old prizes, and then joins the new run\n"
        << told[2];
    EXPECT_EQ(told[3], "run none\n");
    for (const char* const seen : {"Name: 4: 920\n", "OwnStanding/Name: 24: 520\n"})
        EXPECT_TRUE(told[4].contains(seen)) << "the list must follow the player's rank\n"
                                            << told[4];
}

// The player returns after two weeks, at first without a service.
TEST_F(GoldenThimbleGame, OldPrizesComeBeforeTheNextRun) {
    std::string told = RunAfterTheStory({thimbleJoin, "EocTournament.SetScore 350",
                                         "Clock.Forward 1209600", thimbleBegins, "Service.Away on",
                                         home, "View.Stack", thimblePrint, "Levels.Next"});
    EXPECT_TRUE(told.contains("\nMainView\nrun end-of-content")) << told;
    EXPECT_TRUE(told.contains(" over 0\nscore 350\n")) << told;
    EXPECT_TRUE(told.contains("context mainendofcontent"))
        << "levels must not count for the old run any more\n"
        << told;
    told = RunCommands({"Clock.Forward 1209600", "Cloud.Synchronize", home, "View.Stack",
                        "Input.Press Claim", "Wait 0.3", "Input.Key Escape", "Input.Press TapArea",
                        "Input.Press TapArea", "Wait 4", "View.Stack", "Input.Press Close",
                        thimblePrint, "Items.Print"});
    EXPECT_TRUE(told.starts_with("TournamentEndView\nMainView\nIntroView\nMainView\n")) << told;
    EXPECT_TRUE(told.contains(" running 4")) << told;
    EXPECT_TRUE(told.contains("\nscore 0\n")) << told;
    EXPECT_EQ(CoinsIn(told), 50 + 350 + 50) << "includes the coins for the player's own points\n"
                                            << told;
}

// For a moment the main screen is on top, so pop-ups could open.
TEST_F(GoldenThimbleGame, NothingOpensBelowThePrizes) {
    const std::string told = RunAfterTheStory(
        {thimbleJoin, "EocTournament.SetScore 350", sixDaysLater, "Input.Press EocTournament/Round",
         "Wait 1", "Device.Message onResume", "Input.Press Claim", "Wait 0.3",
         "Refused Input.Press TaskButton", "Wait 0.02", "Input.Key Escape", "Wait 1", "View.Stack",
         "Input.Press TapArea", "Input.Press TapArea", "Wait 4", "Input.Press TaskButton",
         "View.Stack"});
    EXPECT_TRUE(
        told.ends_with("\"TaskButton\" takes no touches now\nRewardView\nMainView\n"
                       "ChooseTaskView\nMainView\n"))
        << told;
}

// The service is slow, and then refuses to say how the tournament has ended.
TEST_F(GoldenThimbleGame, UnansweredEndDoesNotBlockOtherPopUps) {
    const std::string told =
        RunAfterTheStory({thimbleJoin, sixDaysLater, "Service.Begin magic-tournament",
                          "Service.Answer /game/v3/generic-tournament/present -9", "Service.Slow 1",
                          home, "Wait 5", "View.Stack"});
    EXPECT_TRUE(told.ends_with("\nMagicTournamentIntroView\nMainView\n")) << told;
}

// Players earn all of the promised points if they win at once, but only 60 % after one lost
// attempt, and 30 % after two.
TEST_F(GoldenThimbleGame, EachWinEarnsThePromisedPoints) {
    std::vector<std::string> commands{"Items.Give LivesManager.UnlimitedLives 9999", thimbleJoin};
    for (const char* const visit :
         {"won:home", "won:home", "lost won:home", "lost lost won:home", "won:home"})
        for (int i = 0; i < 2; ++i)
            commands.insert(commands.end(), {thimblePrint, std::string("Levels.Visit ") + visit});
    commands.emplace_back(thimblePrint);
    const std::string told = RunAfterTheStory(std::move(commands));
    const std::vector<int> next = NumbersOf("next", told), score = NumbersOf("score", told);
    ASSERT_EQ(score.size(), 11u) << told;
    constexpr int lost[] = {0, 0, 0, 0, 1, 1, 2, 2, 0, 0}, points[] = {100, 60, 30};
    for (std::size_t i = 0; i < 10; ++i)
        EXPECT_EQ(score[i + 1] - score[i], next[i] * points[lost[i]] / 100) << i << '\n' << told;
}

TEST_F(GoldenThimbleGame, PrizesArePaidOnceDespiteACrash) {
    RunAfterTheStory({thimbleJoin, "EocTournament.SetScore 350"});
    const auto coinsAfter = [&](int frames, const char* now, const char* way) {
        options.commands = {now, Format("KillAfter {0}", frames), way, "Wait 60"};
        RunInChild([&] { Play(); });
        return CoinsIn(RunCommands({now, "Items.Print"}));
    };
    const int atTheBoard = coinsAfter(60, "Clock.Forward 60", "EocTournament.Open");
    EXPECT_TRUE(atTheBoard == 0 || atTheBoard == 50) << atTheBoard;
    for (const int frames : {30, 70}) {
        const int coins = coinsAfter(frames, sixDaysLater, thimbleSettle);
        EXPECT_TRUE(coins == 0 || coins == 50 || coins == 450) << frames << ": " << coins;
    }
    EXPECT_EQ(coinsAfter(9999, sixDaysLater, thimbleSettle), 450);
}

// An attempt that was cut short doesn't count as lost.
TEST_F(GoldenThimbleGame, PointsAndLevelAreSavedTogether) {
    RunAfterTheStory({thimbleJoin});
    int level = 71, score = 0;
    for (const int frames : {6, 30}) {
        options.commands = {"Levels.Play", Format("KillAfter {0}", frames), "Levels.Win",
                            "Wait 60"};
        RunInChild([&] { Play(); });
        const std::string told = RunCommands({"Levels.Next", thimblePrint});
        const int nextLevel = NumbersOf("number", told).at(0),
                  newScore = NumbersOf("score", told).at(0);
        EXPECT_EQ(nextLevel > level, newScore > score) << frames << '\n' << told;
        EXPECT_EQ(NumbersOf("attempts", told).at(0), 0) << frames;
        level = nextLevel;
        score = newScore;
    }
    EXPECT_GT(level, 71) << "a win is saved before it's celebrated";
}

TEST_F(GoldenThimbleGame, PrizesWaitUntilThePlayerSignsInAgain) {
    const std::string told = RunCommands(
        {"Account.SignIn Odile", "Level 71", "Items.Give Inventory.star 20000", thimbleBegins,
         thimbleJoin, "EocTournament.SetScore 350", "Account.SignOut", sixDaysLater, home, "Wait 1",
         "Account.SignIn Odile", "Wait 1", home, thimbleSettle, "Items.Print"});
    EXPECT_GT(CoinsIn(told), 50) << told;
}

// The account has a name of its own, with which nobody has joined yet.
TEST_F(GoldenThimbleGame, SigningInKeepsTheGuestsTournamentPrize) {
    const SharedService shared(folder);
    options.service = shared.address;
    options.dataFolder = folder / "other";
    RunCommands({"Player.Name Odile", "Account.SignIn Odile", "Cloud.Synchronize"});
    options.dataFolder = folder / "data";
    const std::string told =
        RunCommands({"Level 71", "Items.Give Inventory.star 20000", thimbleBegins, thimbleJoin,
                     "Service.Begin magic-tournament", home, "MagicTournament.Join",
                     "EocTournament.SetScore 350", "Account.SignIn Odile", home, "Wait 1",
                     thimblePrint, "Service.Standings end-of-content-tournament", sixDaysLater,
                     "MagicTournament.Settle", thimbleSettle});
    EXPECT_TRUE(told.contains("\nsent yes\n")) << told;
    EXPECT_TRUE(told.contains("\n350 Odile\n")) << told;
}

TEST_F(GoldenThimbleGame, TheAccountsPlaceIsPaidAndNotTheGuests) {
    const std::string told = RunCommands({"Level 71",
                                          "Items.Give Inventory.star 20000",
                                          "Player.Name Odile",
                                          "Account.SignIn Odile",
                                          "Account.SignOut",
                                          thimbleBegins,
                                          thimbleJoin,
                                          "Account.SignIn Odile",
                                          home,
                                          "Wait 1",
                                          "EocTournament.SetScore 9000",
                                          home,
                                          "Wait 1",
                                          "Account.SignOut",
                                          sixDaysLater,
                                          home,
                                          "Wait 1",
                                          "Account.SignIn Odile",
                                          "Wait 1",
                                          home,
                                          thimbleSettle,
                                          "Items.Print"});
    EXPECT_GE(CoinsIn(told), 1000) << told;
}

TEST_F(GoldenThimbleGame, TwoMachinesHaveOneScoreAndOnePrize) {
    const SharedService shared(folder);
    options.service = shared.address;
    const auto on = [this](const char* machine, std::vector<std::string> commands) {
        options.dataFolder = folder / machine;
        commands.insert(commands.end(), {thimblePrint, "Items.Print", "Cloud.Synchronize"});
        return RunCommands(std::move(commands));
    };
    constexpr auto open = "EocTournament.Open", close = "Input.Press Close";
    on("data", {"Account.SignIn Odile", "Level 71", "Items.Give Inventory.star 20000",
                thimbleBegins, thimbleJoin, "EocTournament.SetScore 350", open, close});
    std::string told =
        on("other", {"Account.SignIn Odile", "EocTournament.SetScore 1100", open, close});
    EXPECT_EQ(CoinsIn(told), 50 + 150) << told;
    told = on("data", {open, close});
    EXPECT_EQ(NumbersOf("score", told), std::vector{1100}) << told;
    EXPECT_EQ(CoinsIn(told), 50 + 150) << told;
    const int coins = CoinsIn(on("other", {sixDaysLater, thimbleSettle}));
    EXPECT_GT(coins, 200);

    // This device already shows the end when it finds out that everything is paid.
    on("other", AnswerDocumentRequests("-18"));
    std::vector<std::string> commands = AnswerDocumentRequests("normal");
    commands.insert(commands.begin(), {sixDaysLater, home, "View.Stack"});
    commands.insert(commands.end(), {"Cloud.Synchronize", "Input.Press Claim", "Wait 2"});
    told = on("data", std::move(commands));
    EXPECT_TRUE(told.starts_with("TournamentEndView\nMainView\nrun none\n")) << told;
    EXPECT_EQ(CoinsIn(told), coins) << told;
}

// The other device starts as a guest during the next run, and then signs in.
TEST_F(GoldenThimbleGame, GuestEndsTheRunOnlyOnTheirOwnMachine) {
    const SharedService shared(folder);
    options.service = shared.address;
    RunCommands({"Account.SignIn Odile", "Level 71", "Items.Give Inventory.star 20000",
                 thimbleBegins, thimbleJoin, "EocTournament.SetScore 350", "Cloud.Synchronize"});
    options.dataFolder = folder / "other";
    RunCommands({"Account.SignIn Odile", "Cloud.Synchronize", "Account.SignOut", sixDaysLater,
                 thimbleBegins, home, "Wait 1"});
    RunCommands({sixDaysLater, "Account.SignIn Odile", "Wait 1", "Cloud.Synchronize"});
    options.dataFolder = folder / "data";
    EXPECT_GT(CoinsIn(RunCommands({sixDaysLater, thimbleSettle, "Items.Print"})), 50);
}

// The service tells both devices how the tournament has ended, but neither knows what the other has
// paid.
TEST_F(GoldenThimbleGame, TwoMachinesThatAreAwakeAtTheEndArePaidOnce) {
    const SharedService shared(folder);
    options.service = shared.address;
    const auto on = [this](const char* machine, std::vector<std::string> commands) {
        options.dataFolder = folder / machine;
        commands.emplace_back("Items.Print");
        return CoinsIn(RunCommands(std::move(commands)));
    };
    on("data", {"Account.SignIn Odile", "Level 71", "Items.Give Inventory.star 20000",
                thimbleBegins, thimbleJoin, "Service.Begin magic-tournament", home,
                "MagicTournament.Join", "EocTournament.SetScore 350", "Cloud.Synchronize"});
    const int before = on("other", {"Account.SignIn Odile", "Cloud.Synchronize"});
    int coins = 0;
    for (const char* const machine : {"data", "other"}) {
        std::vector<std::string> commands = AnswerDocumentRequests("-18");
        commands.insert(commands.end(), {sixDaysLater, "MagicTournament.Settle", thimbleSettle});
        coins = on(machine, std::move(commands));
        EXPECT_GT(coins, before + 400) << machine;
    }
    for (const char* const machine : {"data", "other", "data"}) {
        std::vector<std::string> commands = AnswerDocumentRequests("normal");
        commands.insert(commands.end(), 2, "Cloud.Synchronize");
        EXPECT_EQ(on(machine, std::move(commands)), coins) << machine;
    }
}
