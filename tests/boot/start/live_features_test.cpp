// Live features begin and end by the service's calendar.
#include "engine/files/archive.h"
#include "engine/node/templates.h"
#include "game_run.h"

#include <map>

namespace {
// Counts how often each run of a feature was active when Features.Print was called.
std::map<std::string, int> ActiveRuns(const std::string& told,
                                      std::string_view feature = "sample") {
    std::map<std::string, int> times;
    for (const std::string_view line : Split(told, '\n'))
        if (const auto words = Split(line, ' ');
            words.size() == 4 && words[0].starts_with(feature) && words[2] == "active")
            ++times[std::string(words[1])];
    return times;
}

// Leaves out shipped themes, because their list grows with the features.
std::string WithoutShippedThemes(const std::string& told) {
    std::string others;
    for (const std::string_view line : Split(told, '\n'))
        if (!line.empty() && !line.ends_with(" shipped")) others += std::string(line) + '\n';
    return others;
}
}  // namespace

TEST_F(GameTest, EachRunOfAFeatureIsPlayedOnce) {
    std::vector<std::string> commands{"Features.Sample", "Service.Calendar on"};
    constexpr int days = 7;
    for (int i = 0; i < days * 2; ++i)
        commands.insert(commands.end(), {"Clock.Forward 43200", "Cloud.Synchronize",
                                         "FullScreenManager.ChangeToSameScreen", "Features.Print"});
    const std::string told = RunCommands(std::move(commands));
    const auto active = ActiveRuns(told);
    EXPECT_GE(int(active.size()), days - 1) << told;
    for (const auto& [id, times] : active) EXPECT_LE(times, 2) << id << " lasts for 20 hours";
}

// Some players set their clock ahead for an evening, to get lives.
TEST_F(GameTest, RunsStartedWithAWrongClockDontBlockTodays) {
    FetchThemes();
    const auto activeAhead = [this](const char* seconds) {
        options.facts = {{"clockAhead", seconds}};
        return ActiveRuns(
            RunCommands({"Level 60", "Service.Calendar on", home, home, home, "Features.Print"}),
            "");
    };
    const auto ahead = activeAhead("8640000"), today = activeAhead("0");
    EXPECT_FALSE(ahead.empty());
    EXPECT_FALSE(today.empty());
    for (const auto& [id, times] : ahead) EXPECT_FALSE(today.contains(id)) << id;
}

TEST_F(GameTest, FeaturesOnlyStartWhenAScriptBeginsThem) {
    const std::string home = "FullScreenManager.ChangeToSameScreen";
    std::string told =
        RunCommands({"Features.Sample", "Cloud.Synchronize", home, "Features.Print",
                     "Service.Begin sample 3600", home, "Features.Print", "Notifications.Print"});
    EXPECT_EQ(ActiveRuns(told).size(), 1u) << told;
    EXPECT_TRUE(told.contains("_expires_1800 ")) << "a notice must announce the end: " << told;

    RunCommands({home, "Cloud.Synchronize"});  // this run has no sample feature
    told = RunCommands({"Features.Sample", home, "Features.Print", "Clock.Forward 3700", home,
                        "Features.Print", "Notifications.Print"});
    EXPECT_EQ(ActiveRuns(told).size(), 1u) << told;
    EXPECT_TRUE(told.contains(" over 0\n")) << told;
    EXPECT_FALSE(told.contains("_expires_")) << told;

    told = Refusals({"Service.Begin moths", "Service.Begin sample 0"});
    for (const char* const why : {"no feature \"moths\"", "at least a second"})
        EXPECT_TRUE(told.contains(why)) << told;
}

TEST_F(GameTest, ProgressOfFeaturesSurvivesARestart) {
    RunCases({
        {"Level 52", "CollectionEvents.Begin", "Service.Begin super-magic", home,
         "Input.Press Close", "Levels.Play", "CollectionEvents.Count 60 Normal Green",
         "Levels.Win"},
        {"Service.Begin find-hidden-items", "Placement.Run FindHiddenItemsPlacement",
         "FindHiddenItems.SetTier 2"},
        {"Service.Begin battle-royale", "BattleRoyale.TryActivate", "FloorIsLava.StartSprint",
         "BattleRoyale.SetSuccessIndex 2"},
        {"Service.Begin level-rush-2", "LevelRush.TryActivate", "LevelRush.SetTier 2",
         "LevelRush.AddLevelSuccess", "LevelRush.AddLevelFailure"},
        {"Items.Give HairColours.hair-plum 2 Outfits.wrenna-gala 1 Fabrics.fabric-marmalade 3"},
    });
    const std::string told = RunCommands(
        {"CollectionEvents.Print", "SuperMagic.Print", "WinStreak.Print", "LevelRush.Print",
         "FindHiddenItems.Print", "FloorIsLava.Print", "Items.Print", "Collections.Print"});
    for (const char* const line :
         {"event thread-spools ", "\nstep 2 10 120\n", "\nsuper-magic collecting 1 10\n",
          "\ntier 1\nlast 0\n", "\ntier 2 of 3\nwon 1 of 5\nattempts 2 of 3\n",
          "\ntier 2 of 3\nbrooms ", "\nsprint running\nattempt 1\nlevels 2 of 5\n",
          "\nHairColours.hair-plum 2\n", "\nOutfits.wrenna-gala 1\n",
          "\ntokens 40 of 100\ncards 2\n"})
        EXPECT_TRUE(told.contains(line)) << line << told;
}

// The season, the team's shelves and the tickets pay one after another, and then the next season
// begins. The offer waits for a return without a prize.
TEST_F(GameTest, ReturningPlayersGetAllPendingPrizes) {
    FetchThemes();
    const std::string close = "Input.Press Close", take = "Input.Press TapArea", wait = "Wait 3",
                      look = "View.Stack";
    const std::string told = RunCommands({"Level 61",
                                          "Player.Name Ada",
                                          "Teams.Join town-2",
                                          "Service.Begin season-pass-2 3600",
                                          "Service.Begin team-collection 3600",
                                          "Service.Begin special-episodes 3600",
                                          home,
                                          "Input.Press Go",
                                          wait,
                                          close,
                                          wait,
                                          close,
                                          "TeamCollection.Points 25",
                                          "Service.Begin endless-offer 2000000",
                                          "Clock.Forward 1036800",
                                          "Service.Begin season-pass-2",
                                          "Restart",
                                          look,
                                          close,
                                          wait,
                                          take,
                                          wait,
                                          look,
                                          close,
                                          wait,
                                          take,
                                          wait,
                                          take,
                                          wait,
                                          "View.Texts Title",
                                          take,
                                          wait,
                                          look,
                                          close,
                                          wait,
                                          look,
                                          home,
                                          look});
    EXPECT_TRUE(told.contains(
        "\nSeasonPassEndView\nMainView\nTeamCollectionMainView\nMainView\n"
        "RewardView/Safe/Title: For your last tickets\nSeasonPassIntroView\nMainView\n"
        "MainView\nEndlessOfferMainView\nMainView\n"))
        << told;
}

// Follows a feature from its locked button, which does nothing, to its early end.
TEST_F(GameTest, AFeatureOpensAtItsLevelWithTheLookOfItsRun) {
    FetchThemes();
    const std::string home = "FullScreenManager.ChangeToSameScreen", look = "View.Stack",
                      side = "SideButtons.Print", close = "Input.Press Close",
                      press = "Input.Press ThemedSample/Round";
    std::vector<std::string> commands{
        "Features.ThemedSample",
        R"(Service.Begin themed-sample 3600 {"Theme":"ThemedSampleWinter"})",
        "Level 19",
        side,
        "Level 24",
        home,
        side,
        "Refused " + press};
    const auto win = [&] {
        commands.insert(commands.end(), {"Levels.Play", "Levels.Win", "Input.Press Continue",
                                         "Input.Press GoHome"});
    };
    win();
    commands.insert(commands.end(),
                    {"Features.Assets", look, close, press, look, close, look, close});
    for (int i = 0; i < 5; ++i) win();
    commands.insert(commands.end(), {side, look, "Features.Print", "Restart", side});
    const std::string told = WithoutShippedThemes(RunCommands(std::move(commands)));
    EXPECT_TRUE(
        told.starts_with("Level 19 is next\nLeft\nRight\n"
                         "Level 24 is next\nLeft\nRight ThemedSample#1\n"
                         "\"ThemedSample/Round\" takes no touches now\n"
                         "ThemedSample ThemedSampleWinter here\n"
                         "IntroView\nMainView\nInfoView\nMainView\n"
                         "ThemedSampleView\nMainView\n"
                         "Left\nRight\nMainView\nthemed-sample "))
        << told;
    EXPECT_TRUE(told.ends_with(" over 0\nLeft\nRight\n")) << told;
}

TEST_F(GameTest, FeatureWorksWithoutOptionalThemeParts) {
    addCommands = [](Commands& commands) {
        commands.Add("Without", "", {{"view"}, {"node"}}, [](std::string view, std::string node) {
            for (const Archive* const one : Archive::AllOpen())
                if (one->Find(view + ".json")) {
                    Node& look = *Templates::Current().FindOriginal(one->Name() + "/" + view);
                    look.FindNodes(node).at(0)->Destroy();
                }
        });
    };
    FetchThemes();
    const auto told = RunCases(
        {{"Level 61", "Service.Begin level-rush-2 3600", "LevelRush.TryActivate", home,
          "Without LevelRushProgressView Inside", "Input.Press Go", "Input.Press LevelRush",
          "View.Stack"},
         {"Player.Name Ada", "Teams.Join town-2", "Service.Begin team-collection 3600", home,
          "Without TeamCollectionMainView First/Full", "Input.Press Go", "Wait 2", "View.Stack"},
         {"Without TeamCollectionMainView Shelves", "TeamCollection.Open", "View.Stack"}});
    EXPECT_TRUE(told[0].ends_with("LevelRushProgressView\nMainView\n")) << told[0];
    EXPECT_TRUE(told[1].ends_with("TeamCollectionMainView\nMainView\n")) << told[1];
    EXPECT_TRUE(told[2].ends_with("TeamCollectionMainView\nMainView\n")) << told[2];
}
