#include "board/view/goals/VisualGoalSlot.h"
#include "board/view/testing/LevelTestingViews.h"
#include "boot/loading/BootView.h"
#include "boot/restart/QuitGame.h"
#include "engine/canvas/graphic.h"
#include "engine/canvas/groups.h"
#include "engine/draw/cameras/camera.h"
#include "engine/files/disk.h"
#include "engine/files/roots.h"
#include "engine/motion/clip_player.h"
#include "foundation/captured_output.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/files/file_system.h"
#include "foundation/log/recorded_log.h"
#include "foundation/random/random_helper.h"
#include "foundation/time/clock.h"
#include "game_run.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "service/WebServer.h"
#include "story/cutscenes/SkipButton.h"
#include "story/transitions/TransitionController.h"
#include "ui/views/widgets/Veil.h"

#include <algorithm>

TEST_F(GameTest, RestartCreatesOneNewMainScreen) {
    options.commands = {"Look", "Look", "Restart", "Look"};
    EXPECT_EQ(Play(), "new old new ");
}

// Closing the form opens a message that a team needs a profile. If the message survived the
// restart, the button would never work again.
TEST_F(GameTest, RestartDropsMessagesOfClosedViews) {
    const std::string open = "Input.Press TeamButton", look = "View.Stack";
    const std::string told = RunCommands({"Level 55", open, look, "Restart", look, open, look});
    EXPECT_TRUE(told.contains("\nProfileEditView\n")) << told;
    EXPECT_TRUE(told.contains("\nMainView\nMainView\n")) << told;
    EXPECT_FALSE(told.contains("Dialog") || told.ends_with("\nMainView\nMainView\n")) << told;
}

TEST_F(GameTest, OutdatedVersionStopsAtTheStart) {
    options.facts = {{"versionNumber", "0"}};
    options.commands = {"Look"};
    CapturedOutput output(stderr);
    EXPECT_EQ(Play(1), "");
    EXPECT_EQ(output.Take(), "This version is too old: the game needs an update to go on\n");
}

TEST_F(GameTest, NewPlayersBeginWithAButtonAndAScene) {
    options.frames = 400;
    options.step = 1.0 / 30;
    Host host({"Test", "test", "1.0", 1}, options);
    ConstantsProvider known = ConstantsFor(host);
    Game game(host, known);
    game.Start();
    const auto find = [](auto* type) {
        return NodeTree::Current().Root().FindBelow<std::remove_pointer_t<decltype(type)>>();
    };
    int pressedIn = 0, skippedIn = 0, mainIn = 0;
    bool buttonMoved = false;
    const Connection frames = host.FrameEnded.Connect([&] {
        BootView* const view = find((BootView*)nullptr);
        buttonMoved |= view && view->Root().Find<ClipPlayer>()->IsPlaying();
        if (view && frameClock.frame == 100) {
            pressedIn = int(frameClock.frame);
            view->StartClicked.Raise();
        }
        if (SkipButton* const skip = find((SkipButton*)nullptr); skip && frameClock.frame >= 200) {
            skippedIn = int(frameClock.frame);
            skip->SkipClicked.Raise();
        }
        if (!mainIn && find((MainView*)nullptr)) mainIn = int(frameClock.frame);
    });
    EXPECT_EQ(host.Run(), 0);
    EXPECT_TRUE(buttonMoved);
    EXPECT_EQ(pressedIn, 100);
    EXPECT_GE(skippedIn, 200) << "nobody skips before that";
    EXPECT_GT(mainIn, 200);
}

TEST_F(GameTest, ReturningPlayersOnlyWaitForTheFirstScreenToFade) {
    options.commands = {"Level 5"};
    Play();
    options.commands.clear();
    options.frames = 60;
    options.step = 1.0 / 60;
    Host host({"Test", "test", "1.0", 1}, options);
    ConstantsProvider known = ConstantsFor(host);
    Game game(host, known);
    game.Start();
    double arrived = 0;
    const Connection frames = host.FrameEnded.Connect([&] {
        const Node& top = NodeTree::Current().Root();
        if (!arrived && top.FindBelow<MainView>() && !top.FindBelow<TransitionView>())
            arrived = frameClock.time;
    });
    EXPECT_EQ(host.Run(), 0);
    EXPECT_GT(arrived, 0);
    EXPECT_LT(arrived, 0.55);  // a dozen frames, in which the place is loaded, and the fade
}

// What the player does, and the views that are on the stack afterwards.
TEST_F(GameTest, ViewsOpenAndClose) {
    const struct {
        std::vector<std::string> commands;
        const char* stack;
    } cases[] = {
        {{"Input.Key Escape"}, "QuitGameView\nMainView\n"},
        {{"Input.Key Escape", "Input.Key Escape"}, "MainView\n"},
        {{"Input.Key Escape", "View.Close", "Input.Key Escape"}, "QuitGameView\nMainView\n"},
        {{"Input.Key Escape", "Wait 0", "Input.Key Escape",
          "Input.Key Escape"},  // while the view opens
         "QuitGameView\nMainView\n"},
        {{"View.Show Gallery/Parts", "View.Show Reboot/RebootView", "Input.Press Confirm",
          "View.Close"},
         "Parts\nMainView\n"},
        {{"Input.Key Escape", "View.Show Gallery/Parts", "Restart", "Wait 0", "Restart"},
         "MainView\n"},
        {{"Dialog.Spin Loading", "View.Texts SpinnerView", "Dialog.Ask Leave Really? Stay Go",
          "View.Texts Buttons", "Input.Key Escape", "Dialog.Spin"},
         "SpinnerView/Ribbon/Words: Loading\n"
         "BasicDialogView/Safe/Panel/Body/Buttons/First/Label: Stay\n"
         "BasicDialogView/Safe/Panel/Body/Buttons/Second/Label: Go\n"
         "answer 1\nMainView\n"},
        // The second level only begins when nothing is left of the first one.
        {{"Levels.Pick 7", "Board.Swipe 3 5 2 5", "Wait 0.1", "Input.Press Return",
          "Levels.Pick 25", "Input.Press Return"},
         "LevelSelectView\nMainView\n"},
        {{"Level 35", "Input.Press Play", "Wait 1", "Input.Press Tag/Shown",
          "View.Texts Multiplied"},
         "Level 35 is next\n"
         "MainPreGameView/Safe/Panel/Body/Tag/Shown/Explained/Bubble/Sheet/All/Multiplied/TagRow/"
         "Icon/Amount: x3\n"
         "MainPreGameView\nMainView\n"},
        {{"Level 32", "DoubleRewards.Activate", "Input.Press Play", "Clock.Forward 1000", "Wait 2",
          "View.Texts Tag"},
         "Level 32 is next\nMainPreGameView\nMainView\n"},
    };
    std::vector<std::vector<std::string>> commands;
    for (const auto& one : cases) {
        commands.push_back(one.commands);
        commands.back().emplace_back("View.Stack");
    }
    const std::vector<std::string> told = RunCases(commands);
    for (std::size_t i = 0; i < told.size(); ++i) EXPECT_EQ(told[i], cases[i].stack) << i;
}

// Players who are still pressing when a view opens mustn't pay, delete or leave anything.
TEST_F(GameTest, ButtonsThatCantBeUndoneAppearLate) {
    const struct {
        std::vector<std::string> open;
        const char* button;
    } cases[] = {
        {{"Level 13", "Levels.Play", "Levels.Lose"}, "Buttons/Continue"},
        {{"Account.SignIn Odile", "Input.Press Settings", "Input.Press Inside/Account",
          "Input.Press AccountView/Safe/Panel/Body/Delete"},
         "Buttons/Delete"},
        {{"Level 57", "Player.Name Ada", "Teams.Join town-2", "Input.Press TeamButton",
          "Input.Press AboutTeam", "Input.Press Leave"},
         "Answers/Yes"},
        {{"Service.Begin special-offer/harbour", home, "Input.Press Close", "Input.Press Offer"},
         "Deal/Buy"},
        {{"Service.Begin endless-offer", home, "Input.Press Close",
          "Input.Press EndlessOfferFeatureButton"},
         "First/Box/Control/Claim"},
        {{"Level 36", "Nightmares.Enable on", "Input.Press Play"}, "Ways/Skip"},
    };
    std::vector<std::vector<std::string>> commands;
    for (const auto& [open, button] : cases) {
        commands.push_back(open);
        commands.back().insert(commands.back().end(),
                               {"Wait 0.6", std::string("Refused Input.Press ") + button});
    }
    const std::vector<std::string> told = RunCases(commands);
    for (std::size_t i = 0; i < told.size(); ++i)
        EXPECT_TRUE(told[i].ends_with("takes no touches now\n")) << told[i];
}

// The commands of each case, and what MainFlow.Print prints after them.
TEST_F(GameTest, PlacementsRunWhenTheMainScreenIsOnTop) {
    const struct {
        std::vector<std::string> commands;
        const char* told;
    } cases[] = {
        {{}, "screen mine\ninput on\nresumed 1\npending\nran Main\n"},
        {{"Device.Message onResume"},
         "screen mine\ninput on\nresumed 1\npending\nran Main MainFlowAppFocus\n"},
        {{"View.Show Gallery/Parts", "Device.Message onResume"},
         "screen mine\ninput on\nresumed 1\npending MainFlowAppFocus\nran Main\n"},
        {{"View.Show Gallery/Parts", "Device.Message onResume", "View.Close"},
         "screen mine\ninput on\nresumed 1\npending\nran Main MainFlowAppFocus\n"},
        {{"Levels.Open"}, "screen lost\ninput off\nresumed 1\npending\nran Main\n"},
        {{"Levels.Open", "View.Close"},
         "screen mine\ninput on\nresumed 2\npending\nran Main Main\n"},
        {{"Levels.Open", "Input.Key Escape", "Restart"},
         "screen mine\ninput on\nresumed 3\npending\nran Main Main Main\n"},
    };
    for (const auto& one : cases) {
        options.commands = one.commands;
        options.commands.emplace_back("MainFlow.Print");
        CapturedOutput output(stdout);
        Play();
        EXPECT_EQ(output.Take(), one.told);
    }
}

namespace {
int CountBelow(const Node& node) {
    int count = 1;
    for (const Node* const child : node.Children()) count += CountBelow(*child);
    return count;
}
}  // namespace

// Each round returns to the main screen twice: from the list of levels, and from the main screen
// itself.
TEST_F(GameTest, FiftyReturnsToTheMainScreenLeaveNothingBehind) {
    std::vector<std::pair<int, std::ptrdiff_t>> counts;  // of nodes and fibers
    done = [&] {
        counts.emplace_back(CountBelow(NodeTree::Current().Root()),
                            std::ranges::count(StartedFibers(), '\n'));
        return true;
    };
    options.commands.clear();
    for (int i = 0; i < 50; ++i) {
        for (const char* command :
             {"Levels.Open", "Input.Key Escape", "FullScreenManager.ChangeToSameScreen"})
            options.commands.emplace_back(command);
        if (i % 49 == 0) options.commands.emplace_back("WaitUntilDone");
    }
    options.commands.emplace_back("MainFlow.Print");
    CapturedOutput output(stdout);
    Play();
    const std::string told = output.Take();
    EXPECT_NE(told.find("screen mine\ninput on\nresumed 101\npending\n"), told.npos) << told;
    ASSERT_EQ(counts.size(), 2u);
    EXPECT_EQ(counts.front().first, counts.back().first);
    // At the first count, something from the start may still have been running.
    EXPECT_GE(counts.front().second, counts.back().second);
}

TEST_F(GameTest, ARefusedCommandFailsWithoutACrash) {
    const std::string why = Refusals({"Inventory.Give Coin -5", "Inventory.Give a.b 5", "Level 0",
                                      "Reflection.ExecuteMethod null SeededRandom Range"});
    EXPECT_EQ(why.find("was carried out"), why.npos) << why;
    RunCommands({"Level 0"}, 1);
    EXPECT_FALSE(FileSystem::DirectoryExists(folder / "data/CrashAttachments"));
}

TEST_F(GameTest, GrantedItemsSurviveARestart) {
    EXPECT_EQ(
        Refusals({"Items.Give Other.X 1 Inventory.Foo 2 Inventory.Coin -5 Inventory.star 7",
                  "Items.Give Inventory.Coin 3 Inventory.star", "Items.Give Inventory.Coin many"}),
        "\"Other.X\" wasn't taken: there is no domain \"Other\"\n"
        "\"Inventory.Foo\" wasn't taken: it isn't in InventoryItemsDefinition.json\n"
        "\"Inventory.Coin\" wasn't taken: its amount is below 0\n"
        "\"Inventory.star\" has no amount\n"
        "The amount of \"Inventory.Coin\" must be a whole number, not \"many\"\n");
    options.commands = {"Items.Give Inventory.BoosterBomb_Unlimited 3600", "Items.Print"};
    CapturedOutput output(stdout);
    Play();
    const std::string items = output.Take();
    for (const char* line : {"Inventory.Coin 0\n", "Inventory.star 7\n", "Inventory.Life 5\n",
                             "Inventory.BoosterBomb_Unlimited 0 3"})
        EXPECT_NE(items.find(line), std::string::npos) << line << "isn't in\n" << items;
}

// Each run continues where the one before has ended.
TEST_F(GameTest, LivesComeBackWhileTheGameIsClosed) {
    using Commands = std::vector<std::string>;
    const struct {
        std::int64_t clockAhead;
        Commands commands;
        const char* lives;  // how many, of how many, minutes until the next, unlimited minutes
    } runs[] = {
        {0, Commands(4, "Lives.Use"), "1 5 30 0 "},
        {3600, {}, "3 5 30 0 "},
        {0, {}, "3 5 30 0 "},  // the clock was set back
        {86400, {}, "5 5 0 0 "},
        {0, {"Lives.Use", "Items.Give LivesManager.UnlimitedLives 3600", "Lives.Use"}, "5 5 0 60 "},
        {1800, {}, "5 5 0 30 "},
        {3600, {"Lives.Use", "Clock.Forward 1800"}, "5 5 0 0 "},
        {2'500'000'000, Commands(2, "Lives.Use"), "3 5 30 0 "},
        {2'500'001'800, {}, "4 5 30 0 "},
    };
    for (const auto& [clockAhead, commands, lives] : runs) {
        options.facts = {{"clockAhead", std::to_string(clockAhead)}};
        options.commands = commands;
        options.commands.emplace_back("Lives.Print");
        CapturedOutput output(stdout);
        Play();
        std::istringstream printed(output.Take());
        std::string word, seen;
        for (int number = 0; printed >> word >> number;)
            seen += std::to_string(number > 5 ? (number + 59) / 60 : number) + " ";
        EXPECT_EQ(seen, lives) << clockAhead;
    }
}

TEST_F(GameTest, SeedDeterminesAllRandomNumbers) {
    const auto drawn = [&](std::optional<int> seed) {
        options.seed = seed;
        options.commands = {"Reflection.ExecuteMethod null SeededRandom GetNextFloat"};
        CapturedOutput output(stdout);
        Play();
        return output.Take();
    };
    const std::string first = drawn({});
    EXPECT_EQ(drawn({}), first);
    EXPECT_NE(drawn(7), first);
    EXPECT_NE(RandomHelper::RandomName(3), "");
}

TEST_F(GameTest, FailedSaveShowsItsReason) {
    options.commands = {"WaitUntilDone"};
    int framesSince = -1;
    const Connection failed =
        KorvanePlayerPrefs::SaveFailed.Connect([&](const std::string&) { framesSince = 0; });
    done = [&] {
        if (!Disk::fault.exchange([](const char*) { return EROFS; })) {
            KorvanePlayerPrefs::SetInt("news", 1);  // otherwise there may be nothing to write
            FiberCtrl::Pool().Run(KorvanePlayerPrefs::WriteNow({}));
        }
        if (framesSince < 0 || ++framesSince < 5) return false;
        Disk::fault = nullptr;
        return true;
    };
    CapturedOutput output(stderr);
    Play();
    const std::string told = output.Take();
    EXPECT_NE(told.find("Read-only file system. You can carry on playing"), told.npos) << told;
}

TEST_F(GameTest, DamagedSaveStartsANewGameWithANotice) {
    EXPECT_EQ(RunCommands({"Level 7"}), "Level 7 is next\n");
    for (const auto& entry : std::filesystem::directory_iterator(options.dataFolder))
        if (entry.path().filename().string().starts_with("preferences"))
            ASSERT_TRUE(FileSystem::WriteAllBytes(entry.path(), "torn"));
    const std::string told = RunCommands({"Levels.Next"});
    EXPECT_TRUE(told.starts_with("number 1\n")) << told;
    EXPECT_TRUE(
        told.contains("Progress damaged: Its files are damaged, so you're starting from scratch."))
        << told;
}

TEST_F(GameTest, DataOpensOnAMachineWithOtherSecrets) {
    EXPECT_EQ(RunCommands({"Level 7"}), "Level 7 is next\n");
    const std::string other = folder / "other";
    ASSERT_TRUE(FileSystem::CreateDirectory(other + "/test"));
    ASSERT_TRUE(FileSystem::WriteAllBytes(other + "/test/secrets.json",
                                          R"({"SHARED_GAME_SECRET": "another"})"));
    setenv("XDG_CONFIG_HOME", other.c_str(), 1);
    const std::string told = RunCommands({"Levels.Next"});
    EXPECT_TRUE(told.starts_with("number 7\n")) << told;
}

TEST_F(GameTest, DialogsFadeIn) {
    options.step = 0.01;
    options.commands = {"View.Show QuitGame/QuitGameView", "Wait 0", "WaitUntilDone"};
    std::vector<float> alphas;
    done = [&] {
        auto* const view = NodeTree::Current().Root().FindBelow<QuitGameView>();
        alphas.push_back(view->Root().Find<CanvasGroup>()->alpha);
        return alphas.size() == 20;
    };
    Play();
    EXPECT_LT(alphas.front(), 0.9f);
    EXPECT_EQ(alphas.back(), 1);
}

// Several veils on top of each other would be black.
TEST_F(GameTest, OnlyTheTopDialogDims) {
    std::string dimming;
    done = [&] {
        for (const auto* const veil : NodeTree::Current().Root().FindAllBelow<Veil>())
            if (const auto* const shown = veil->Owner().Find<Graphic>())
                dimming += shown->colour.a > 0.5f ? "dims " : "clear ";
        dimming += "| ";
        return true;
    };
    options.commands = {"View.Show Gallery/Parts",
                        "View.Show Reboot/RebootView",
                        "View.Show QuitGame/QuitGameView",
                        "WaitUntilDone",
                        "View.Close",
                        "WaitUntilDone"};
    Play();
    EXPECT_EQ(dimming, "clear clear dims | clear dims | ");
}

TEST_F(GameTest, SomethingIsDrawnInEachFrame) {
    options.commands = {"Wait 0.5", "Restart"};
    std::string frames;
    const Connection drawn = Camera::Drawn.Connect([&](Camera&) {
        const auto frame = std::size_t(frameClock.frame);
        frames.resize(std::max(frames.size(), frame), '-');
        frames[frame - 1] = '+';
    });
    Play();
    EXPECT_EQ(frames.find('-'), frames.npos) << frames;
}

// A player who has won sees that the goal is reached before anything covers it.
TEST_F(GameTest, TheEndOfALevelWaitsForTheGoalPanel) {
    const std::string level = folder / "level.txt";
    ASSERT_TRUE(FileSystem::WriteAllBytes(level, "GGRB\nRRBG\n\ngoals = R*3\n"));
    options.commands = {"Board.Load " + level + " view=on", "Board.Swipe 2 1 2 0", "Wait 0",
                        "WaitUntilDone"};
    double reached = 0, ended = 0;
    done = [&] {
        Node& root = NodeTree::Current().Root();
        const auto* const slot = root.FindBelow<VisualGoalSlot>();
        if (!reached && slot->Owner().FindNode("Front/Done")->Active()) reached = frameClock.time;
        if (root.FindBelow<LevelTestingMessageView>()) ended = frameClock.time;
        return ended > 0;
    };
    CapturedOutput output(stdout);
    Play();
    output.Take();
    EXPECT_GT(reached, 0);
    EXPECT_GT(ended, reached + 0.7);
}

TEST_F(GameTest, CrashIsShownReportedAndRemembered) {
    const std::string sent = folder / "data/crashes";
    WebServer illService([](const ServiceRequest&) { return ServiceAnswer{500}; });
    const std::string illAddress = illService.Start();
    const auto filesIn = [](const std::string& folder) {
        return FileSystem::EnumerateFiles(folder, "*.json", FileSystem::PathMode::NameOnly,
                                          FileSystem::SearchOption::TopDirectoryOnly);
    };

    options.commands = {"CrashReporting.[Vellum_Script_Crash]ForceCrashScriptNullReference",
                        "View.Stack"};
    CapturedOutput output(stderr);
    Play(1);
    const std::string told = output.Take();
    EXPECT_NE(told.find("Forced null reference"), told.npos) << told;
    EXPECT_NE(told.find("Unexpected Error: Sorry, something broke"), told.npos) << told;
    const std::string stored = folder / "data/CrashAttachments/";
    auto waiting = filesIn(stored);
    ASSERT_EQ(waiting.size(), 1u);
    waiting.emplace_back("older.json");
    std::filesystem::copy_file(stored + waiting[0], stored + waiting[1]);

    // The next start reports the crash once. The files are sent until the service accepts them.
    options.commands = {"WaitUntilDone"};
    const struct {
        std::string service;
        bool crashed, delivered;
    } starts[] = {{"none", true, false}, {illAddress, false, false}, {"", false, true}};
    constants.CRASH_ATTACHMENTS_URL = "service:/crash-attachments";
    for (const auto& start : starts) {
        options.service = start.service;
        RecordedLog log;
        std::string said;
        done = [&] {
            said += log.Take();
            return said.find("again at the next start") != said.npos ||
                   filesIn(folder / "data/CrashAttachments").empty();
        };
        Play();
        EXPECT_EQ(said.find("gameCrashedLastSession") != said.npos, start.crashed);
        EXPECT_EQ(said.find("again at the next start: 2") != said.npos, !start.delivered) << said;
        EXPECT_EQ(said.find("\":0"), said.npos) << "building times of 0 must be left out";
        EXPECT_EQ(filesIn(sent), start.delivered ? waiting : std::vector<std::string>());
        EXPECT_EQ(filesIn(folder / "data/CrashAttachments").empty(), start.delivered);
    }
}
