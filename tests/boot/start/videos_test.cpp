#include "engine/canvas/text.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "game_run.h"
#include "persistence/store/KorvanePlayerPrefs.h"

#include <algorithm>
#include <cstdio>

namespace {
// Rewarded videos as players see them. A frame takes a twentieth of a second.
struct VideosInGame : GameTest {
    VideosInGame() {
        addCommands = [this](Commands& commands) {
            commands.Add(
                "WatchSaves", "Writes down what each frame would leave on the disk", [this] {
                    collecting = KorvanePlayerPrefs::FlushRequested.Connect([this] { Note(); });
                });
            commands.Add("WatchCoins", "Writes down what the top view's counter shows",
                         [this] { FiberCtrl::Pool().Run(WatchCoins(&coins)); });
            commands.Add("AtOnce", "Runs commands without a pause in between: ONE; OTHER; …",
                         {{"commands"}}, [&commands](RestOfLine lines) {
                             return RunAtOnce(&commands, std::move(lines.text));
                         });
        };
    }

    // The player's save has been written by now, because its owner is notified first.
    void Note() {
        const std::string document = KorvanePlayerPrefs::GetSignedString(
                              "UserSettingsManagerLocalPrivateUserSettings"),
                          video = KorvanePlayerPrefs::GetSignedString(
                              std::string("RewardedVideoStoreWatchVideoCooldown_") + place);
        const auto at = document.find('"' + item + "\":");
        const int held = at == document.npos ? 0 : std::atoi(&document[at + item.size() + 3]);
        const std::pair saved(held, !video.empty());
        if (saves.empty() || saves.back() != saved) saves.push_back(saved);
    }

    static Routine RunAtOnce(Commands* commands, std::string lines) {
        for (const std::string_view line : Split(lines, ';')) {
            const Routine work = commands->Run(Trim(line));
            if (work) co_yield work;
        }
    }

    static Routine WatchCoins(std::vector<int>* coins) {
        for (;;) {
            for (const char* const counter :
                 {"LevelCompletedView/Safe/Counters/Coins/Amount", "Targets/Counters/Coin/Amount"})
                for (Node* const node : NodeTree::Current().Root().FindNodes(counter))
                    if (node->Active()) coins->push_back(std::stoi(node->Find<Text>()->Get()));
            co_yield NextStep;
        }
    }

    std::string place = "OutOfLives", item = "Life";
    std::vector<std::pair<int, bool>> saves;  // how much is held, and whether a video is counted
    Connection collecting;
    std::vector<int> coins;
};

using Saves = std::vector<std::pair<int, bool>>;
}  // namespace

TEST_F(VideosInGame, BringALifeWhenTheyWereWatched) {
    const std::string told =
        RunCommands({"Level 9", "Inventory.Deplete Life", "Input.Press Lives", "WatchSaves",
                     "Input.Press FreeLife", "Wait 2", "Input.Press CloseVideo", "Lives.Print",
                     "Ads.Print", "Input.Press FreeLife", "Wait 3.2", "Input.Press CloseVideo",
                     "Wait 2", "Lives.Print", "Ads.Print"});
    const auto early = told.find("lives 0\n"), later = told.find("lives 1\n");
    ASSERT_NE(early, told.npos) << told;
    ASSERT_NE(later, told.npos) << told;
    EXPECT_NE(told.find("OutOfLives ready 0 0\n", early), told.npos) << told;
    EXPECT_NE(told.find("OutOfLives waiting ", later), told.npos) << told;
    EXPECT_EQ(saves, (Saves{{0, false}, {1, true}}))
        << "the life and the video must be saved together";
}

TEST_F(VideosInGame, HelpWhereALevelWasLost) {
    const std::vector<std::string> lost{"Level 13", "Levels.Play", "Levels.Lose", "Wait 2"};
    const auto then = [&lost](std::vector<std::string> more) {
        more.insert(more.begin(), lost.begin(), lost.end());
        return more;
    };
    const std::string watch = "Input.Press WatchVideo", close = "Input.Press CloseVideo",
                      claim = "Input.Press Claim";
    const struct {
        std::vector<std::string> commands;
        std::vector<const char*> told;
    } cases[] = {
        // The counter comes back with the old number, and then gets the new moves.
        {then({watch, "Wait 4", close, claim, "Wait 0.4", "View.Texts Moves", "Wait 3",
               "Levels.Attempt"}),
         {"Moves/Number: 18\n", "\nmoves 21\npaid 0\n"}},
        // The back key claims them, and is pressed once more than needed.
        {then({watch, "Wait 4", close, "Wait 1", "Input.Key Escape", "Wait 0.05",
               "Input.Key Escape", "Wait 3", "Levels.Attempt"}),
         {"\nmoves 21\n"}},
        // Players who close the video at once, or find that there is none, can go on with anything.
        {then({watch, "Wait 1", close, "View.Stack", "Input.Press GoHome"}),
         {"\nOutOfMovesView\n"}},
        {then({"Ads.Videos off", watch, "Wait 1", "View.Stack", "Ads.Videos on", watch, "Wait 4",
               close, claim, "Wait 3", "Levels.Attempt"}),
         {"\nOutOfMovesView\n", "\nmoves 21\n"}},
    };
    std::vector<std::vector<std::string>> commands;
    for (const auto& c : cases) commands.push_back(c.commands);
    const std::vector<std::string> told = RunCases(commands);
    for (std::size_t i = 0; i < told.size(); ++i)
        for (const char* const line : cases[i].told)
            EXPECT_NE(told[i].find(line), std::string::npos) << line << told[i];
}

// After the last video of the day, the button for another one is gone.
TEST_F(VideosInGame, AreLimitedPerDay) {
    const std::string told = RunCommands(
        {R"(Configuration.Set AdConfig {"Default": {"RewardedVideoConfiguration":)"
         R"( {"RewardedVideoContextConfiguration": [{"RewardedVideoContext": "OutOfMoves",)"
         R"( "IsActive": true, "dailyLimit": 1}]}}})",
         "Level 13", "Levels.Play", "Levels.Lose", "Wait 2", "Input.Press WatchVideo", "Wait 4",
         "Input.Press CloseVideo", "View.Texts RewardedAdsSequenceView", "Input.Press Claim",
         "Wait 3", "Levels.Attempt"});
    EXPECT_NE(told.find("Claim your rewards!"), told.npos) << told;
    EXPECT_NE(told.find("\nmoves 21\n"), told.npos) << told;
}

// Both boosters that were earned are on the board.
TEST_F(VideosInGame, HelpBeforeTheNextTry) {
    const std::string told = RunCommands(
        {"Level 28", "Levels.Play", "Levels.Lose", "Input.Press GoHome", "Input.Press GoHome",
         "Wait 2", "Input.Press WatchVideo", "Wait 4", "Input.Press CloseVideo",
         "Input.Press WatchVideo", "Wait 4", "Input.Press CloseVideo", "Input.Press Claim",
         "Input.Press Start", "Wait 5", "Board.Print"});
    const std::string board = told.substr(std::min(told.find("goals: "), told.size()));
    EXPECT_NE(board.find('b', board.find('\n')), board.npos) << told;
    EXPECT_NE(board.find_first_of("hv", board.find('\n')), board.npos) << told;
}

// The gift may also contain coins, so the counter must go on from what it shows.
TEST_F(VideosInGame, OpenAGiftBesideAReward) {
    item = "Coin", place = "RewardFlow";
    for (const int seed : {1, 2}) {
        options.seed = seed;
        options.dataFolder = folder / std::to_string(seed);
        saves.clear();
        coins.clear();
        const std::string told = RunCommands(
            {"Level 25", "GiveReward Inventory.Coin 50", "Input.Press TapArea", "Wait 2",
             "WatchSaves", "Input.Press WatchVideo", "Wait 4", "Input.Press CloseVideo", "Wait 1",
             "WatchCoins", "Input.Press TapArea", "Wait 3", "Items.Print"});
        const bool hasCoins = told.find("Inventory.BoosterRocket 0") != told.npos;
        const int held = hasCoins ? 80 : 50;
        EXPECT_NE(told.find("Inventory.Coin " + std::to_string(held) + "\n"), told.npos) << told;
        ASSERT_GE(saves.size(), 2u);
        EXPECT_EQ(Saves(saves.end() - 2, saves.end()), (Saves{{50, false}, {held, true}}));
        EXPECT_TRUE(std::ranges::is_sorted(coins)) << hasCoins;
        EXPECT_EQ(std::pair(coins.front(), coins.back()), std::pair(0, held));
    }
}

// In the end the player has twice what the level pays, and the counter only counts up.
TEST_F(VideosInGame, DoubleTheCoinsOfAWonLevel) {
    place = "Aftermath", item = "Coin";
    for (const char* const level : {"13", "5"}) {  // the second one also has a present
        options.dataFolder = folder / level;
        coins.clear();
        const std::string told = RunCommands(
            {"Items.Give Inventory.Coin 100", std::string("Level ") + level, "Levels.Play",
             "Levels.Win", "Wait 1.1", "Input.Press Skip", "WatchCoins", "Wait 2", "Levels.Rewards",
             "Input.Press WatchVideo", "Wait 4", "Input.Press CloseVideo", "Wait 2",
             "Input.Press Continue", "Wait 4", "Items.Print"});
        int row = 0, held = 0;
        std::sscanf(told.c_str() + told.find("row Coin "), "row Coin %d", &row);
        std::sscanf(told.c_str() + told.find("\nInventory.Coin "), "\nInventory.Coin %d", &held);
        EXPECT_GT(row, 20) << told;
        EXPECT_TRUE(std::ranges::is_sorted(coins));
        ASSERT_FALSE(coins.empty());
        EXPECT_EQ(coins.front(), 100);
        EXPECT_EQ(coins.back(), 100 + 2 * row) << told;
        EXPECT_GE(held, 100 + 2 * row) << told;
    }
}

// The button for a video is also touched while coins are still flying.
TEST_F(VideosInGame, DontBeginWhereMovesWereBought) {
    const std::string told =
        RunCommands({"Items.Give Inventory.Coin 900", "Level 13", "Levels.Play", "Levels.Lose",
                     "Wait 2", "AtOnce Input.Press Buttons/Continue; Input.Press WatchVideo",
                     "Levels.Attempt", "Analytics.Count"});
    EXPECT_NE(told.find("\nmoves 23\npaid 1\n"), told.npos) << told;
    EXPECT_EQ(told.find("rewardedVideoImpression"), told.npos) << told;
}

// The view of the first reward is still there when the second one opens.
TEST_F(VideosInGame, AreOfferedWithEachReward) {
    const std::string open = "Input.Press TapArea", next = "GiveReward Inventory.Coin 60";
    const std::string told = RunCommands({"Level 25", "GiveReward Inventory.Coin 50", open,
                                          "Wait 2", "AtOnce " + open + "; Wait 0.5; " + next,
                                          "Wait 2", open, "Wait 2", "View.Texts"});
    EXPECT_NE(told.find("/WatchVideo/Label: Open\n"), told.npos) << told;
}
