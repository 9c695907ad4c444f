// Dreams between the levels, as players meet them.
#include "engine/video/film_player.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"
#include "game_run.h"
#include "minigames/nightmares/view/SkydiveSky.h"

namespace {
// Taps the screen while the film plays, and measures how long it's shown.
Routine TapFilm(Commands* commands, double* seconds) {
    const auto isPlaying = [] {
        const auto* const film = NodeTree::Current().Root().FindBelow<FilmPlayer>();
        return film && film->IsPlaying();
    };
    while (!isPlaying()) co_yield NextStep;
    const double start = frameClock.time;
    for (int i = 0; i < 8; ++i) co_yield NextStep;
    co_yield commands->Run("Input.Press SkipFilm");
    while (isPlaying()) co_yield NextStep;
    *seconds = frameClock.time - start;
}

struct DreamsTest : GameTest {
    DreamsTest() { FetchThemes(); }
    static bool Has(const std::string& text, const char* part) {
        return text.find(part) != text.npos;
    }
};

constexpr const char *on = "Nightmares.Enable on", *level = "Level 36",
                     *states = "Nightmares.Print", *next = "Levels.Next";
}  // namespace

TEST_F(DreamsTest, AppearOnceWithoutAdvancingTheLevelNumber) {
    const auto told = RunCases({
        {level,
         next,
         on,
         next,
         "Input.Press Play",
         "Input.Press Close",
         "Levels.Play",
         "View.Texts Count",
         "Levels.Lose",
         states,
         "Lives.Print",
         next,
         "Levels.Play",
         "Levels.Win",
         "Input.Press Rescue",
         "Levels.Rewards",
         "Input.Press GoHome",
         states,
         next,
         "WinStreak.Print",
         "View.Texts Play"},
    });
    EXPECT_TRUE(Has(told[0], "context main.")) << "commands lead to the level itself" << told[0];
    EXPECT_TRUE(Has(told[0], "number 0\nindex 0\nfile fuse")) << told[0];
    EXPECT_TRUE(Has(told[0], "Count: 0/54\n")) << told[0];
    EXPECT_TRUE(Has(told[0], "Fuse due\nVine later\nFish missing\n")) << told[0];
    EXPECT_TRUE(Has(told[0], "lives 5\n")) << told[0];
    EXPECT_TRUE(Has(told[0],
                    "paid Coin 60\npaid star 150\nrow Coin 60\nrow star 150\n"
                    "sequences MainRewardsSequence\n"))
        << told[0];
    EXPECT_TRUE(Has(told[0], "Fuse played\n")) << told[0];
    EXPECT_TRUE(Has(told[0], "Level 36\n")) << told[0];
}

TEST_F(DreamsTest, MissingAssetsFallBackToTheNormalLevel) {
    std::vector<std::vector<std::string>> cases;
    const std::pair<const char*, const char*> pieces[] = {
        {"board", "number 36\n"}, {"view", "number 36\n"}, {"scene", "number 36\n"},
        {"frame", "number 36\n"}, {"film", "number 0\n"},  {"button", "number 0\n"}};
    for (const auto& [piece, number] : pieces)
        cases.push_back({on, level, std::string("Nightmares.Without ") + piece, "Levels.Play",
                         "Levels.Attempt"});
    const auto told = RunCases(cases);
    for (std::size_t i = 0; i < told.size(); ++i) {
        EXPECT_TRUE(Has(told[i], pieces[i].second)) << pieces[i].first << told[i];
        EXPECT_TRUE(Has(told[i], "board on\n")) << pieces[i].first << told[i];
    }
}

TEST_F(DreamsTest, TapSkipsTheFilm) {
    double seconds = 0;
    addCommands = [&seconds](Commands& commands) {
        commands.Add("TapFilm", "", [&] { FiberCtrl::Pool().Run(TapFilm(&commands, &seconds)); });
    };
    EXPECT_TRUE(
        Has(RunCommands({"Nightmares.Dream Vine", "TapFilm", "Levels.Play", "Levels.Attempt"}),
            "board on\n"));
    EXPECT_GT(seconds, 0);
    EXPECT_LT(seconds, 1) << "a tap ends the film";
}

// Leaving a dream costs neither spools nor jars, because dreams don't bring any.
TEST_F(DreamsTest, LeavingCostsNothing) {
    const std::string told = RunCommands(
        {"Level 61", "Player.Name Ada", "Teams.Join town-2", "Service.Begin team-collection 86400",
         "TeamCollection.Open", "Input.Key Escape", "CollectionEvents.Begin",
         "Nightmares.Dream Fish", "Levels.Play", "CollectionEvents.Count 12 Normal Green",
         "Input.Key Escape", "Input.Press GiveUp", "View.Stack"});
    EXPECT_TRUE(told.ends_with("is next\nMainView\n")) << told;
}

TEST_F(DreamsTest, PayOnceHoweverTheProgramEnds) {
    RunCommands({on, level, "Levels.Play"});
    EXPECT_TRUE(Has(RunCommands({on, states}), "Fuse due\n"));
    RunCommands({on, "Levels.Play", "Levels.Win"});  // the program ends during the rescue
    const std::string told = RunCommands({on, states, "View.Texts Coins", "View.Texts Stars"});
    EXPECT_TRUE(Has(told, "Fuse played\n") && Has(told, ": 60\n") && Has(told, ": 150\n")) << told;
    EXPECT_TRUE(Has(RunCommands({"Nightmares.Dream Fuse", "Levels.Play", "Levels.Win",
                                 "Input.Press Rescue", "Input.Press GoHome", "View.Texts Coins"}),
                    ": 60\n"))
        << "a dream that can't be replayed pays once";
}

TEST_F(DreamsTest, AreFetchedByTheirNames) {
    EXPECT_EQ(Refusals({"Nightmares.Dream Moths"}), "There is no dream \"Moths\"\n");
    for (const std::string id : {"Vine", "Fish", "Fall"}) {
        std::vector<std::string> commands{"Nightmares.Dream " + id, "Levels.Play"};
        for (int cell = 0; cell < 24 && id != "Vine"; ++cell)  // three rows, so some hits count
            commands.push_back(Format("Board.Hit {0} {1}", cell % 8, cell / 8));
        for (const std::string& command : std::vector<std::string>{
                 "Board.Settle", "View.Texts Count", "Levels.Lose", "Nightmares.Dream " + id,
                 "Levels.Play", "Levels.Win", "Input.Press Rescue", "Input.Press GoHome",
                 "MainFlow.Print", states})
            commands.push_back(command);
        const std::string told = RunCommands(std::move(commands));
        EXPECT_EQ(Has(told, "Count: 0/"), id == "Vine") << told;
        EXPECT_TRUE(Has(told, (id + " played\n").c_str())) << told;
        EXPECT_TRUE(Has(told, "input on\n")) << told;
    }
}

// The second dream replaces the first one, which wasn't played.
TEST_F(DreamsTest, EachHasItsOwnBoard) {
    const std::string told =
        RunCommands({"Nightmares.Dream Vine", next, "Nightmares.Dream Fish", next});
    EXPECT_TRUE(Has(told, "file vine\n") && Has(told, "file fish\n")) << told;
}

TEST_F(DreamsTest, PauseStopsTheFall) {
    std::vector<float> heights;
    addCommands = [&heights](Commands& commands) {
        commands.Add("Height", "", [&heights] {
            heights.push_back(NodeTree::Current()
                                  .Root()
                                  .FindBelow<SnofflesSkydiveNightmareBackground>()
                                  ->Owner()
                                  .position.y);
        });
    };
    RunCommands({"Nightmares.Dream Fall", "Levels.Play", "Input.Key Escape", "Height", "Wait 30",
                 "Height", "Input.Press Resume", "Wait 10", "Height"});
    ASSERT_EQ(heights.size(), 3u);
    EXPECT_EQ(heights[0], heights[1]);
    EXPECT_GT(heights[2], heights[1] + 1);
}

// A drag that leaves the button doesn't start the rescue. Once the sunshade has carried the dreamer
// away, the wind must be silent, even during the rewards.
TEST_F(DreamsTest, RescueSoundPlaysOnceAndStopsTheWind) {
    const std::string told = RunCommands({"Nightmares.Dream Fall", "Levels.Play", "Sound.Log on",
                                          "Levels.Win", "Input.Drag Rescue 5000 0",
                                          "Input.Press Rescue", "Wait 3", "BeginCase", "Wait 17"});
    const std::size_t rescue = told.find("scenes/awning"), rewards = told.find("rewards/shown");
    ASSERT_LT(rescue, rewards) << told;
    ASSERT_NE(rewards, std::string::npos) << told;
    EXPECT_FALSE(Has(told.substr(rescue + 1), "scenes/awning")) << told;
    EXPECT_FALSE(Has(told.substr(told.find(beginOfCase)), "dreams/wind")) << told;
}

TEST_F(DreamsTest, LossStopsTheWindSound) {
    const std::string told = RunCommands({"Nightmares.Dream Fall", "Levels.Play", "Levels.Lose",
                                          "Wait 1.2", "Sound.Log on", "Wait 3"});
    EXPECT_FALSE(Has(told, "dreams/wind")) << told;
}

TEST_F(DreamsTest, LeaveNothingBehind) {
    std::vector<std::pair<int, std::string>> counts;
    addCommands = [&counts](Commands& commands) {
        commands.Add("Count", "", [&counts] {
            counts.emplace_back(CountNodes(NodeTree::Current().Root()), StartedFibers());
        });
    };
    std::vector<std::string> commands;
    for (int i = 0; i < 4; ++i)
        commands.insert(
            commands.end(),
            {"Nightmares.Dream Fish", "Levels.Play", i % 2 ? "Levels.Lose" : "Levels.Win",
             i % 2 ? "Wait 1" : "Input.Press Rescue", i % 2 ? "Wait 1" : "Input.Press GoHome",
             "Wait 3", "Count"});
    RunCommands(commands);
    ASSERT_EQ(counts.size(), 4u);
    EXPECT_EQ(counts[1], counts[3]);
}
