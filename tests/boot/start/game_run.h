// Runs the whole program with commands, without a screen. Each start takes longer than most cases,
// so many cases share one:
//   RunCases(cases)      what each list of commands prints; the game restarts between them
//   Refusals(commands)   why each of them fails
// Only use a start of its own for what changes with a restart of the program, another player or
// another device. Behaviour that a room can test alone belongs in the room's own tests.
#pragma once
#include "boot/constants/Constants.h"
#include "boot/constants/ConstantsProvider.h"
#include "boot/start/Game.h"
#include "engine/files/temporary_folder.h"
#include "engine/host/host.h"
#include "engine/host/options.h"
#include "engine/node/node_tree.h"
#include "foundation/captured_output.h"
#include "foundation/console/commands.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/strings.h"
#include "foundation/time/test_day.h"
#include "mainflow/MainView.h"
#include "persistence/store/InstallationSecrets.h"

#include <csignal>
#include <gtest/gtest.h>

// Opens the main screen again, as after a level, so pop-ups that are due can appear.
inline constexpr auto home = "FullScreenManager.ChangeToSameScreen";

// Kills the game after this many frames, as if the machine lost power. Use it with RunInChild.
inline Routine KillAfter(int frames) {
    for (int i = 0; i < frames; ++i) co_yield NextStep;
    std::ignore = std::raise(SIGKILL);
}

struct GameTest : testing::Test {
    GameTest() {
        setenv("XDG_CONFIG_HOME", (folder / "configuration").c_str(), 1);
        options.headless = true;
        options.step = 0.05;
        options.language = "en_us";  // whatever the desktop's is
        options.seed = 1;            // otherwise most levels begin with other pieces each time
        options.dataFolder = folder / "data";
    }

    ConstantsProvider ConstantsFor(Host& host) {
        ConstantsProvider all;
        auto secrets = InstallationSecrets::Open(host.GetPreferences());
        all.AddConstantRepository(secrets.value());
        all.AddConstantRepository(constants);
        return all;
    }

    // The calendar's runs take turns with their themes, and only some of these ship with the game.
    // The others can be downloaded after this call.
    void FetchThemes() {
        constants.AUTOMATIC_ASSETBUNDLES_HOST = "service:/archives";
        constants.AUTOMATIC_ASSETBUNDLES_GAME_NAME = "test";
    }

    // What each command "Look" has found: "new ", "old " if it's the same main screen as
    // last time, or "none ".
    std::string Play(int exitCode = 0) {
        const auto [seen, ended] = PlayToTheEnd();
        EXPECT_EQ(ended, exitCode);
        return seen;
    }

    // Like Play, but also returns the program's exit code.
    std::pair<std::string, int> PlayToTheEnd() {
        std::string seen;
        Ref<Node> last;
        Host host({"Test", "test", "1.0", 1}, options);
        host.GetCommands().Add("Look", "", [&]() -> Routine {
            for (int i = 0; i < 40; ++i) co_yield NextStep;
            MainView* const view = NodeTree::Current().Root().FindBelow<MainView>();
            Node* const now = view ? &view->Root() : nullptr;
            seen += !now ? "none " : last ? "old " : "new ";
            last = now;
        });
        host.GetCommands().Add("WaitUntilDone", "", [&]() -> Routine {
            while (!done()) co_yield NextStep;
        });
        host.GetCommands().Add("KillAfter", "", {{"frames"}}, [](int frames) {
            FiberCtrl::Pool().Run(KillAfter(frames));  // other commands go on meanwhile
        });
        host.GetCommands().Add("BeginCase", "", [] { PrintLine("{case}"); });
        host.GetCommands().Add("EndCase", "", [] { PrintLine("{end}"); });
        host.GetCommands().Add("EndRefusal", "", [] {});
        host.GetCommands().Add("Refused", "", {{"command"}}, [&host](RestOfLine line) {
            return TellRefusal(&host.GetCommands(), std::move(line.text));
        });
        addCommands(host.GetCommands());
        ConstantsProvider known = ConstantsFor(host);
        Game game(host, known);
        game.Start();
        const int ended = host.Run();
        return {seen, ended};
    }

    // What the commands print, followed by the errors.
    std::string RunCommands(std::vector<std::string> commands, int exitCode = 0) {
        options.commands = std::move(commands);
        CapturedOutput output(stdout), errors(stderr);
        const int ended = PlayToTheEnd().second;
        std::string told = output.Take() + errors.Take();
        EXPECT_EQ(ended, exitCode) << told;
        return told;
    }

    // What each case prints. All cases run in one start of the game, with one player, who keeps
    // what they get. Whatever a case leaves open is closed before the next one.
    std::vector<std::string> RunCases(const std::vector<std::vector<std::string>>& cases) {
        std::vector<std::string> commands, told;
        for (const auto& one : cases) {
            commands.emplace_back("BeginCase");
            commands.insert(commands.end(), one.begin(), one.end());
            commands.insert(commands.end(), {"EndCase", "Restart"});
        }
        const std::string all = RunCommands(std::move(commands));
        for (std::size_t at = 0; (at = all.find(beginOfCase, at)) != all.npos;) {
            at += beginOfCase.size();
            told.push_back(all.substr(at, all.find(endOfCase, at) - at));
        }
        EXPECT_EQ(told.size(), cases.size()) << all;
        told.resize(cases.size());
        return told;
    }

    // The message with which each command fails, all in one start of the game.
    std::string Refusals(std::vector<std::string> commands) {
        for (std::string& command : commands) command.insert(0, "Refused ");
        return RunCommands(std::move(commands));
    }

    // Where each fiber was started, because where it waits depends on the moment. Leaves out fibers
    // that only exist at some moments: those without an owner, such as saves, and those of people
    // behind the main screen, analytics and downloads. The last three are found by the paths of
    // their sources, so if one of these changes, some tests fail at random.
    static std::string StartedFibers() {
        std::string started;
        const std::string all = FiberCtrl::ToString();
        for (const std::string_view line : Split(all, '\n'))
            if (!line.empty() && !line.starts_with(' ') && !line.starts_with("Pool") &&
                !line.contains("story/characters/") && !line.contains("analytics/upload/") &&
                !line.contains("content/AutogeneratedAssetLoader"))
                started += std::string(line) + '\n';
        return started;
    }

    static int CountNodes(const Node& node) {
        int count = 1;
        for (const Node* const child : node.Children()) count += CountNodes(*child);
        return count;
    }

    static Routine TellRefusal(Commands* commands, std::string line) {
        const Routine work = commands->Run(line);
        if (work) co_yield work;
        PrintLine(commands->Failure().empty() ? "\"" + line + "\" was carried out"
                                              : commands->Failure());
        // A successful command clears the failure, which would otherwise end the program.
        std::ignore = commands->Run("EndRefusal");
    }

    static constexpr std::string_view beginOfCase = "{case}\n", endOfCase = "{end}\n";

    const TestDay day;
    TemporaryFolder folder;
    Options options;
    std::function<bool()> done;  // what the command "WaitUntilDone" waits for
    std::function<void(Commands&)> addCommands = [](Commands&) {};
    Constants constants{
        .GAME_ID = "test", .CLOUD_URL = "service:", .GOOGLE_OPENID = "service:/signin"};
};
