#include "boot/start/Game.h"

#include "boot/constants/Constants.h"
#include "boot/constants/ConstantsProvider.h"
#include "boot/loading/BootView.h"
#include "boot/restart/QuitGame.h"
#include "engine/canvas/groups.h"
#include "engine/files/temporary_folder.h"
#include "engine/host/host.h"
#include "engine/host/options.h"
#include "engine/node/node_tree.h"
#include "foundation/console/commands.h"
#include "foundation/files/file_system.h"
#include "foundation/log/recorded_log.h"
#include "foundation/time/clock.h"
#include "mainflow/MainView.h"
#include "persistence/store/InstallationSecrets.h"
#include "tools/service/CrashFiles.h"
#include "tools/service/Service.h"

#include <gtest/gtest.h>

namespace {
struct GameTest : testing::Test {
    GameTest() {
        setenv("XDG_CONFIG_HOME", (folder / "configuration").c_str(), 1);
        options.headless = true;
        options.step = 0.05;
        options.dataFolder = folder / "data";
    }

    ConstantsProvider ConstantsFor(Host& host) {
        ConstantsProvider all;
        auto secrets = InstallationSecrets::Open(host.GetPreferences());
        all.AddConstantRepository(secrets.value());
        all.AddConstantRepository(constants);
        return all;
    }

    // What the command "Look" saw: whether the main screen is there, and no longer the one of the
    // last time.
    std::string Play(int exitCode = 0) {
        std::string seen;
        Ref<Node> last;
        Host host({"Test", "test", "1.0", 1}, options);
        host.CommandTable().Add("Look", "", [&]() -> Routine {
            for (int i = 0; i < 40; ++i) co_yield NextStep;
            MainView* const view = NodeTree::Current().Root().FindBelow<MainView>();
            Node* const now = view ? &view->Root() : nullptr;
            seen += !now ? "none " : last ? "old " : "new ";
            last = now;
        });
        host.CommandTable().Add("WaitUntilDone", "", [&]() -> Routine {
            while (!done()) co_yield NextStep;
        });
        ConstantsProvider known = ConstantsFor(host);
        Game game(host, known);
        game.Start();
        EXPECT_EQ(host.Run(), exitCode);
        return seen;
    }

    TemporaryFolder folder;
    Options options;
    std::function<bool()> done;  // what the command "WaitUntilDone" waits for
    Constants constants{.GAME_ID = "test"};
};
}  // namespace

TEST_F(GameTest, LeadsToOneMainScreenAlsoWhenItBeginsAnew) {
    options.commands = {"Look", "Look", "Restart", "Look"};
    EXPECT_EQ(Play(), "new old new ");
}

TEST_F(GameTest, AVersionThatIsTooOldDoesNotGoOn) {
    options.facts = {{"versionNumber", "0"}};
    options.commands = {"Look"};
    testing::internal::CaptureStderr();
    EXPECT_EQ(Play(1), "");
    EXPECT_EQ(testing::internal::GetCapturedStderr(),
              "This version is too old: the game needs an update to go on\n");
}

TEST_F(GameTest, NewPlayersBeginWithAButton) {
    options.frames = 200;
    Host host({"Test", "test", "1.0", 1}, options);
    ConstantsProvider known = ConstantsFor(host);
    Game game(host, known);
    game.Start();
    const auto find = [](auto* type) {
        return NodeTree::Current().Root().FindBelow<std::remove_pointer_t<decltype(type)>>();
    };
    int pressedIn = 0, mainIn = 0;
    const Connection frames = host.FrameEnded.Connect([&] {
        if (BootView* const view = frameClock.frame == 100 ? find((BootView*)nullptr) : nullptr) {
            pressedIn = int(frameClock.frame);
            view->StartClicked.Raise();
        }
        if (!mainIn && find((MainView*)nullptr)) mainIn = int(frameClock.frame);
    });
    EXPECT_EQ(host.Run(), 0);
    EXPECT_EQ(pressedIn, 100);
    EXPECT_GT(mainIn, 100);
}

// What the player does, and the views that stand on the stack afterwards.
TEST_F(GameTest, ViewsOpenAndClose) {
    const struct {
        std::vector<std::string> commands;
        const char* stack;
    } cases[] = {
        {{"Input.Key Escape"}, "QuitGameView\nMainView\n"},
        {{"Input.Key Escape", "Input.Key Escape"}, "MainView\n"},
        {{"Wait 0", "Input.Key Escape", "Wait 0", "Input.Key Escape", "Wait 0", "Input.Key Escape"},
         "QuitGameView\nMainView\n"},
        {{"View.Show Gallery/Parts", "View.Show Reboot/RebootView", "Input.Press Confirm",
          "View.Close"},
         "Parts\nMainView\n"},
        {{"Input.Key Escape", "View.Show Gallery/Parts", "Restart", "Wait 0", "Restart"},
         "MainView\n"},
        // The second level only begins when nothing is left of the first one.
        {{"Levels.Pick 7", "Board.Swipe 3 5 2 5", "Wait 0.1", "Input.Press Return",
          "Levels.Pick 25", "Input.Press Return"},
         "LevelSelectView\nMainView\n"},
    };
    for (const auto& one : cases) {
        options.commands = one.commands;
        options.commands.emplace_back("View.Stack");
        testing::internal::CaptureStdout();
        Play();
        EXPECT_EQ(testing::internal::GetCapturedStdout(), one.stack);
    }
}

TEST_F(GameTest, ARefusedCommandFailsWithoutACrash) {
    for (const char* command :
         {"Inventory.Give Coin -5", "Inventory.Give a.b 5", "Level 1000000"}) {
        options.commands = {command};
        Play(1);
    }
    EXPECT_FALSE(FileSystem::DirectoryExists(folder / "data/CrashAttachments"));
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

TEST_F(GameTest, ACrashIsToldReportedAndRemembered) {
    const std::string sent = folder / "sent";
    Service service;
    CrashFiles{"test", folder / "configuration/test", sent}.AddTo(service);
    const std::string address = "http://127.0.0.1:" + std::to_string(service.Start(0));
    const auto filesIn = [](const std::string& folder) {
        return FileSystem::EnumerateFiles(folder, "*.json", FileSystem::PathMode::NameOnly,
                                          FileSystem::SearchOption::TopDirectoryOnly);
    };

    options.commands = {"CrashReporting.[Vellum_Script_Crash]ForceCrashScriptNullReference",
                        "View.Stack"};
    testing::internal::CaptureStderr();
    Play(1);
    const std::string told = testing::internal::GetCapturedStderr();
    EXPECT_NE(told.find("Forced null reference"), told.npos) << told;
    EXPECT_NE(told.find("Unexpected Error: Unfortunately"), told.npos) << told;
    const auto waiting = filesIn(folder / "data/CrashAttachments");
    EXPECT_EQ(waiting.size(), 1u);

    // The next starts know of it once, and send the file until somebody takes it.
    options.commands = {"WaitUntilDone"};
    const struct {
        int status;  // of the service; -1: there is none
        bool crashed, delivered;
    } starts[] = {{-1, true, false}, {500, false, false}, {0, false, true}};
    for (const auto& start : starts) {
        service.AnswerAlways(std::max(start.status, 0));
        constants.CRASH_ATTACHMENTS_URL =
            start.status < 0 ? "http://127.0.0.1:1" : address + "/crash-attachments";
        RecordedLog log;
        std::string said;
        done = [&] {
            said += log.Take();
            return said.find("waits for the next start") != said.npos ||
                   filesIn(folder / "data/CrashAttachments").empty();
        };
        Play();
        EXPECT_EQ(said.find("gameCrashedLastSession") != said.npos, start.crashed);
        EXPECT_EQ(filesIn(sent), start.delivered ? waiting : std::vector<std::string>());
        EXPECT_EQ(filesIn(folder / "data/CrashAttachments").empty(), start.delivered);
    }
}
