// Grandmother's attic and her button box, from the first stroke to the last stitch.
#include "engine/canvas/scroll_view.h"
#include "engine/files/child_process.h"
#include "game_run.h"

namespace {
constexpr auto mainScreen = "FullScreenManager.ChangeToSameScreen",
               printAttic = "FindHiddenItems.Print", printBox = "MasterMind.Print",
               pressClose = "Input.Press Close";
using Lines = std::vector<std::string>;

Lines operator+(Lines a, const Lines& b) {
    a.insert(a.end(), b.begin(), b.end());
    return a;
}

Lines Press(std::initializer_list<const char*> nodes) {
    Lines commands;
    for (const std::string node : nodes) commands.push_back("Input.Press " + node);
    return commands;
}

const Lines openAttic{"Service.Begin find-hidden-items 86400",
                      "Placement.Run FindHiddenItemsPlacement"};

// Sweeps all cells, whatever is there, and even if nothing is left.
Lines SweepAll(int boards) {
    Lines commands{"FindHiddenItems.SetCurrencyAmount 99"};
    for (int board = 0; board < boards; ++board)
        for (int cell = 0; cell < (board + 3) * (board + 3); ++cell)
            commands.push_back("Refused FindHiddenItems.Sweep " +
                               std::to_string(cell % (board + 3)) + " " +
                               std::to_string(cell / (board + 3)));
    return commands;
}

// A box whose stages don't shuffle their colours, so the right rows are known.
constexpr auto openBox =
    R"(Service.Begin master-mind 86400 {"Theme":"MasterMindDefault","setup":{"StartingEnergy":9,"Stages":[)"
    R"({"Colors":[3,6,0],"RandomiseColorsOrder":false,"Reward":{"items":[{"id":"Inventory.Coin","amount":30}]}},)"
    R"({"Colors":[1,2],"RandomiseColorsOrder":false,"Reward":{"items":[{"id":"Inventory.Coin","amount":70}]}}]}})";

struct AtticGameTest : GameTest {
    // Runs the commands, kills the game this many frames later, and returns what the next start
    // prints.
    std::string KilledAfter(int frames, Lines commands, Lines look) {
        addCommands = [=](Commands& all) { all.Add("Die", "", [=] { return KillAfter(frames); }); };
        commands.emplace_back("Die");
        options.commands = std::move(commands);
        RunInChild([&] { Play(); });
        return RunCommands(std::move(look));
    }
};
}  // namespace

TEST_F(AtticGameTest, TheAtticIsSweptFromTheFirstHeapToTheLastChest) {
    std::vector<std::string> left;
    addCommands = [&](Commands& commands) {
        commands.Add("Count", "", [&] {
            left.push_back(std::to_string(CountNodes(NodeTree::Current().Root())) + "\n" +
                           StartedFibers());
        });
    };
    const Lines look{"Input.Press FindHiddenItems", pressClose, "Wait 1", "Count"};
    const std::string told =
        RunCommands(Lines{"Level 42"} + openAttic + Lines{mainScreen} + look +
                    Lines{"Input.Press FindHiddenItems"} + SweepAll(3) +
                    Lines{printAttic, "Input.Press Open1", "Input.Press Open2", "Input.Press Open3",
                          "Wait 3", printAttic, pressClose, "Items.Print"} +
                    look);
    EXPECT_TRUE(told.contains("tier done\n")) << told;
    EXPECT_TRUE(told.contains("reward 1 claimable\nreward 2 claimable\nreward 3 claimable\n"));
    EXPECT_TRUE(told.contains("reward 1 claimed\nreward 2 claimed\nreward 3 claimed\n")) << told;
    EXPECT_TRUE(told.contains("Inventory.Coin 320\n")) << told;
    ASSERT_EQ(left.size(), 2u);
    EXPECT_EQ(left[0], left[1]);
}

// The tutorial finds the glove with the brooms that each run begins with, and uses all of them up.
TEST_F(AtticGameTest, TutorialExplainsTheAtticAndItsBrooms) {
    const Lines enter{mainScreen, "Input.Press FindHiddenItems"};
    const auto told = RunCases(
        {Lines{"Level 42"} + openAttic +
             Lines{mainScreen, "Levels.Play", "Input.Press Pause",
                   "Input.Press PauseLevelView/Safe/Panel/Body/Buttons/GiveUp", "View.Texts Costs"},
         enter + Lines{"Tutorials.Enable on", "Wait 0.1", "Input.Press OnTap", "Wait 1",
                       "View.Texts Lesson", "Input.Press OnTap", "View.Texts Lesson",
                       "Tutorials.Follow", "Tutorials.Print", printAttic, "Tutorials.Enable off"},
         enter +
             Lines{"Tutorials.Enable on", "Tutorials.Print", "Tutorials.Enable off",
                   "Refused Input.Press Cell0-0", "Refused Input.Press Cell1-0",
                   "View.Texts Message", printAttic, "Input.Press Info", "View.Stack", pressClose} +
             Lines{"Clock.Forward 90000", "Refused Input.Press Cell1-0", "View.Texts Message",
                   "Input.Press FindHiddenItemsView/Safe/Close", "Input.Press FindHiddenItems",
                   "View.Stack", "Input.Press Good", "View.Stack", mainScreen, printAttic}});
    const auto tells = [&](std::size_t i, std::initializer_list<const char*> lines) {
        for (const char* const line : lines) EXPECT_TRUE(told[i].contains(line)) << line << told[i];
    };
    tells(0, {"HiddenItemsConsequenceToken/Amount: 1\n"});
    tells(1, {"Lesson/Help/Sheet/Words: ",  // tapping quickly skips nothing
              "UseTool/Sheet/Words: ", "GetInside pressed FindHiddenItemsView/Safe/Lesson/OnTap\n",
              "view none\ndone FindHiddenItems\n", "brooms 0\n", " 1 2 found\n"});
    tells(2, {"view none\n", "Words: Win a level for the next broom\n", "covers 7\n",
              "FindHiddenItemsInfoView\nFindHiddenItemsView\nMainView\n",
              "Words: That was your last broom\n",
              "FindHiddenItemsEndedView\nMainView\nMainView\nrun none\n"});
}

TEST_F(AtticGameTest, AChestOpensWhenItHasLeftTheShelf) {
    addCommands = [](Commands& commands) {
        commands.Add("SweepAtOnce", "", [&commands] {
            for (int cell = 0; cell < 16; ++cell)
                std::ignore = commands.Run("FindHiddenItems.Sweep " + std::to_string(cell % 4) +
                                           " " + std::to_string(cell / 4));
            std::ignore = commands.Run("EndRefusal");
        });
    };
    const std::string look = "View.Texts Chests", second = "Open2/Sheet/Label: Open\n";
    const std::string told =
        RunCommands(Lines{"Level 42"} + openAttic + SweepAll(1) +
                    Lines{mainScreen, "Input.Press FindHiddenItems", "SweepAtOnce", "Wait 0.1",
                          "Input.Press Open1", "Wait 0.1", look, "BeginCase", "Wait 5", look});
    EXPECT_GT(told.find(second), told.find(beginOfCase))
        << "the second chest must only open when everything has landed: " << told;
    EXPECT_TRUE(told.contains(second)) << told;
}

TEST_F(AtticGameTest, AtticStartsAlongsideOtherNewFeatures) {
    const std::string told =
        RunCommands({"Level 45", "Service.Begin battle-royale", "Service.Begin find-hidden-items",
                     "Levels.Visit won:home", "View.Stack", printAttic});
    EXPECT_TRUE(told.contains("FloorIsLavaIntroView\nMainView\nrun find-hidden-items")) << told;
}

TEST_F(AtticGameTest, BroomsCanBeUsedAfterTheEnd) {
    const Lines stay{mainScreen, "Input.Press FindHiddenItems", "Clock.Forward 90000"};
    const auto told =
        RunCases({Lines{"Level 42"} + openAttic + SweepAll(1) + stay +
                      Lines{"View.Texts Left", pressClose, "View.Stack", "Input.Press Cancel",
                            "FindHiddenItems.Sweep 3 3", pressClose, "Input.Press ExitButton",
                            "Wait 1", "View.Stack", mainScreen, printAttic, pressClose, mainScreen,
                            printAttic, "Items.Print"},
                  Lines{"Level 42"} + openAttic + SweepAll(3) + stay +
                      Lines{pressClose, "Wait 1", "View.Stack", printAttic}});
    EXPECT_TRUE(told[0].contains("Safe/Time/Left: Finished\n")) << told[0];
    EXPECT_TRUE(told[0].contains("HiddenItemsLastChanceToUseCurrencyView\nFindHiddenItemsView\n"))
        << told[0];
    EXPECT_TRUE(told[0].contains("brooms 0\nreward 1 claimed\n")) << told[0];
    EXPECT_TRUE(told[0].contains("run none\n")) << told[0];
    EXPECT_TRUE(told[0].contains("Inventory.Coin 40\n")) << told[0];
    EXPECT_TRUE(told[1].contains("\nMainView\n") && told[1].contains("brooms 0\n"))
        << "nothing is left to sweep: " << told[1];
}

// The badge still tells the player about the brooms, even after a restart without a visit to the
// attic.
TEST_F(AtticGameTest, BroomsThatOpenAChestAreNotLost) {
    const std::string badge = "View.Texts Badge";
    const std::string told = RunCommands(Lines{"Level 42"} + openAttic +
                                         Lines{"FindHiddenItems.SetCurrencyAmount 9", badge});
    EXPECT_TRUE(told.contains("FindHiddenItems/Round/Badge/Label: !\n")) << told;
    EXPECT_EQ(RunCommands({badge}), told.substr(told.find("MainView/")));
    EXPECT_EQ(RunCommands({"Clock.Forward 90000", mainScreen, "View.Stack"}),
              "FindHiddenItemsView\nMainView\n");
}

TEST_F(AtticGameTest, AnAtticThatIsSwitchedOffPaysWhatWasEarned) {
    const std::string told =
        RunCommands(Lines{"Level 42"} + openAttic + SweepAll(1) +
                    Lines{R"(Service.Configure FindHiddenItems {"FeatureEnabled": false})",
                          mainScreen, "View.Stack", printAttic, "Items.Print"});
    EXPECT_TRUE(told.contains("MainView\nrun none\n")) << told;
    EXPECT_TRUE(told.contains("Inventory.Coin 40\n")) << told;
}

TEST_F(AtticGameTest, InterruptedSweepIsSavedWhollyOrNotAtAll) {
    RunCommands(Lines{"Level 42"} + openAttic + Lines{"FindHiddenItems.SetCurrencyAmount 9"});
    int heaps = 9;
    for (const Lines& stroke : {Lines{"FindHiddenItems.Sweep 0 2"},
                                {"FindHiddenItems.Sweep 1 2", "Preferences.WriteNow"}}) {
        const std::string told = KilledAfter(0, stroke, {printAttic});
        if (!told.contains("brooms " + std::to_string(heaps))) --heaps;
        const std::string amount = std::to_string(heaps) + "\n";
        EXPECT_TRUE(told.contains("brooms " + amount) && told.contains("covers " + amount)) << told;
    }
    EXPECT_LT(heaps, 9);
}

// The save from another device has the same number of heaps left, but different ones.
TEST_F(AtticGameTest, ViewClosesWhenItsBoardIsReplaced) {
    RunCommands(Lines{"Level 42"} + openAttic + Lines{"FindHiddenItems.SetCurrencyAmount 9"});
    std::filesystem::copy(folder / "data", folder / "second",
                          std::filesystem::copy_options::recursive);
    const std::string other =
        RunCommands({"FindHiddenItems.Sweep 0 0", "UserSettings.SettingsToString"});
    const std::size_t start = other.find("{\"privateSettings\"");
    ASSERT_NE(start, other.npos) << other;
    options.dataFolder = folder / "second";
    const std::string told = RunCommands(
        {"FindHiddenItems.Sweep 1 1", "Input.Press FindHiddenItems",
         "UserSettings.MergeFromString " + other.substr(start, other.find('\n', start) - start),
         "Wait 1", "View.Stack"});
    EXPECT_TRUE(told.ends_with("}\nMainView\n")) << told;
}

TEST_F(AtticGameTest, TheButtonBoxOpensStageByStageAndEnds) {
    const std::string told = RunCommands(
        Lines{"Level 53", openBox, mainScreen, "View.Stack", pressClose} + Press({"MasterMind"}) +
        Lines{"View.Stack"} + Press({"Close", "Colour0", "Colour3"}) +
        Lines{"Refused Input.Press Colour3"} +
        Press({"Slot1", "Slot2", "Colour3", "Colour0", "Colour6"}) + Lines{"Wait 3", printBox} +
        Press({"Colour0", "Colour6"}) + Lines{"View.Texts MasterMindView", "Wait 3"} +
        Press({"Colour6", "Colour0"}) + Lines{"Wait 3", printBox, "MasterMind.Energy 0"} +
        Press({"Stages", "Close", "Colour1"}) + Lines{printBox, "MasterMind.Energy 2"} +
        Press({"Colour1", "Colour2"}) + Lines{"Wait 2", "View.Stack"});
    EXPECT_TRUE(told.contains("IntroView\nMainView\n")) << told;
    EXPECT_TRUE(told.contains("InfoView\nMainView\n")) << told;
    EXPECT_TRUE(told.contains("thread 6\nslots 3 - -\nguess 3 0 6 right wrong wrong\n")) << told;
    EXPECT_TRUE(told.contains(": Already tried this order\n")) << told;
    EXPECT_TRUE(told.contains("stage 2 of 2\nthread 4\nslots - -\n")) << told;
    EXPECT_TRUE(told.contains("stage 2 of 2\nthread 0\nslots - -\n")) << told;
    EXPECT_TRUE(told.contains("RewardView\nMasterMindView\n")) << told;
    const std::string after =
        RunCommands({printBox, "Items.Print", mainScreen, printBox, "SideButtons.Print"});
    EXPECT_TRUE(after.contains("run none\n")) << after;
    EXPECT_TRUE(after.contains("Inventory.Coin 100\n")) << after;
    EXPECT_TRUE(after.contains("run none\nLeft\nRight\n")) << after;
}

// While an answer is shown, the list of stages doesn't open yet.
TEST_F(AtticGameTest, BoxThatIsClosedDuringAnAnswerLeavesNoListBehind) {
    std::size_t lists = 99;
    addCommands = [&](Commands& commands) {
        commands.Add("Count", "", [&] {
            lists = NodeTree::Current().Root().FindNodes("MasterMindProgressView").size();
        });
    };
    const std::string told = RunCommands(
        Lines{"Level 53", openBox, mainScreen, pressClose, "MasterMind.Open"} +
        Press({"Colour0", "Colour3", "Colour6"}) +
        Lines{"Wait 0.1", "Input.Press Stages", "Wait 0.1", pressClose, "Wait 2", "Count"});
    EXPECT_EQ(lists, 0u) << told;
}

// This also happens after the player has scrolled back to the first guesses.
TEST_F(AtticGameTest, ListScrollsToTheLatestGuess) {
    std::vector<float> places;
    addCommands = [&](Commands& commands) {
        commands.Add("Place", "", [&] {
            const Node& list = *NodeTree::Current().Root().FindNodes("Paper/Scroll").front();
            places.push_back(list.Find<ScrollView>()->ScrollPosition().y);
        });
    };
    const std::string colors = "013456", lookBack = "Input.Drag Paper 0 -600";
    Lines commands{
        "Level 53",
        R"(Service.Begin master-mind 86400 {"Theme":"MasterMindDefault","setup":{"Stages":[)"
        R"({"Colors":[0,1,3,4,5,6],"RandomiseColorsOrder":false}]}})",
        mainScreen,
        pressClose,
        "MasterMind.Open",
        "MasterMind.Energy 99"};
    // The first five guesses rotate the right row, and the other two reverse it, so all are wrong.
    for (std::size_t row = 0; row < 7; ++row) {
        if (row == 6) commands.insert(commands.end(), {"Wait 1", "Place", lookBack, "Place"});
        for (std::size_t i = 0; i < 6; ++i)
            commands.push_back(std::string("Input.Press Colour") +
                               colors[row < 5 ? (i + row + 1) % 6 : (11 - i + 2 * (row - 5)) % 6]);
    }
    commands.insert(commands.end(), {"Wait 3", "Place"});
    const std::string told = RunCommands(commands);
    ASSERT_EQ(places.size(), 3u) << told;
    EXPECT_LT(places[0], 0.01f);
    EXPECT_GT(places[1], 0.99f);
    EXPECT_LT(places[2], 0.01f);
}

// The box is open on top of the parcel's view. After the restart, only the parcel's view opens
// again.
TEST_F(AtticGameTest, GameRestartsWithAnyStackOfViews) {
    const std::string told =
        RunCommands({"Level 53", openBox, mainScreen, pressClose,
                     "Service.SendReward Inventory.Coin 1", "Cloud.Synchronize", mainScreen,
                     "MasterMind.Open", "View.Stack", "Restart", "View.Stack"});
    const std::string parcel = "ClaimEngagementRewardsView\nMainView\n";
    EXPECT_TRUE(told.ends_with("\nMasterMindView\n" + parcel + parcel)) << "again: " << told;
}

TEST_F(AtticGameTest, OpenedBoxPaysOnceDespiteRestarts) {
    RunCommands({"Level 53", openBox, mainScreen, pressClose, "MasterMind.Open",
                 "Input.Press Colour3", "Input.Press Colour6"});
    for (const int frames : {0, 1, 12, 40}) {
        options.dataFolder = folder / std::to_string(frames);
        std::filesystem::copy(folder / "data", folder / std::to_string(frames),
                              std::filesystem::copy_options::recursive);
        const std::string told = KilledAfter(
            frames, {"MasterMind.Open", "Input.Press Colour0"},
            {"MasterMind.Open", "Refused Input.Press Colour0", "Wait 4", printBox, "Items.Print"});
        EXPECT_TRUE(told.contains("stage 2 of 2\nthread 6\n")) << frames << told;
        EXPECT_TRUE(told.contains("Inventory.Coin 30\n")) << frames << told;
    }
    // Players who leave at once and come back after the end also get the reward. They can still use
    // up their thread. Until they come back, won levels still bring more.
    options.dataFolder = folder / "data";
    const std::string late = RunCommands({"MasterMind.Open",
                                          "Input.Press Colour0",
                                          "Wait 0.1",
                                          pressClose,
                                          "MasterMind.Open",
                                          "Clock.Forward 90000",
                                          "MasterMind.Energy 0",
                                          "Input.Press Colour1",
                                          "View.Texts MasterMindView",
                                          "MasterMind.Energy 6",
                                          pressClose,
                                          mainScreen,
                                          "View.Texts MasterMindView",
                                          pressClose,  // only warns
                                          "MasterMind.Energy 0",
                                          "Input.Press Colour1",
                                          "View.Texts MasterMindView",
                                          pressClose,
                                          "Wait 1",
                                          printBox,
                                          "Items.Print"});
    EXPECT_TRUE(late.contains("Words: No thread left. Win levels to get more.\n")) << late;
    EXPECT_TRUE(late.contains("Words: Last chance for your thread\n")) << late;
    EXPECT_TRUE(late.contains("Words: That was your last thread\n")) << late;
    EXPECT_TRUE(late.contains("run none\n")) << late;
    EXPECT_TRUE(late.contains("Inventory.Coin 30\n")) << late;
}
