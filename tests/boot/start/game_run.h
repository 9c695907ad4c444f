// Runs the whole program with commands, without a screen. Each start takes longer than most cases,
// so many cases share one:
//   TellEach(cases)      what each list of commands tells; between them the game begins anew
//   Refusals(commands)   why each of them fails
// A start of its own is for what a restart of the program, another player or another machine
// changes. What a room can prove alone is proved in the room's own tests.
#pragma once
#include "boot/constants/Constants.h"
#include "boot/constants/ConstantsProvider.h"
#include "boot/start/Game.h"
#include "engine/files/temporary_folder.h"
#include "engine/host/host.h"
#include "engine/host/options.h"
#include "engine/node/node_tree.h"
#include "foundation/console/commands.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/strings.h"
#include "foundation/time/day_of_tests.h"
#include "mainflow/MainView.h"
#include "persistence/store/InstallationSecrets.h"

#include <csignal>
#include <gtest/gtest.h>

// Back to the main screen, with all that waits there.
inline constexpr auto home = "FullScreenManager.ChangeToSameScreen";

// As if the machine lost its power; see RunInChild.
inline Routine KillAfter(int frames) {
    for (int i = 0; i < frames; ++i) co_yield NextStep;
    std::ignore = std::raise(SIGKILL);
}

struct GameTest : testing::Test {
    GameTest() {
        setenv("XDG_CONFIG_HOME", (folder / "configuration").c_str(), 1);
        options.headless = true;
        options.step = 0.05;
        options.language = "en_us";  // on every desktop
        options.seed = 1;            // most levels begin with other pieces each time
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
    void FetchThemes() {
        constants.AUTOMATIC_ASSETBUNDLES_HOST = "service:/archives";
        constants.AUTOMATIC_ASSETBUNDLES_GAME_NAME = "test";
    }

    // What the command "Look" saw: whether the main screen is there, and no longer the one of the
    // last time.
    std::string Play(int exitCode = 0) {
        const auto [seen, ended] = PlayToTheEnd();
        EXPECT_EQ(ended, exitCode);
        return seen;
    }

    // The same, and the program's exit code.
    std::pair<std::string, int> PlayToTheEnd() {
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
        host.CommandTable().Add("KillAfter", "", {{"frames"}}, [](int frames) {
            FiberCtrl::Pool().Run(KillAfter(frames));  // other commands go on meanwhile
        });
        host.CommandTable().Add("BeginCase", "", [] { PrintLine("{case}"); });
        host.CommandTable().Add("EndCase", "", [] { PrintLine("{end}"); });
        host.CommandTable().Add("EndRefusal", "", [] {});
        host.CommandTable().Add("Refused", "", {{"command"}}, [&host](RestOfLine line) {
            return TellRefusal(&host.CommandTable(), std::move(line.text));
        });
        addCommands(host.CommandTable());
        ConstantsProvider known = ConstantsFor(host);
        Game game(host, known);
        game.Start();
        const int ended = host.Run();
        return {seen, ended};
    }

    // What the commands tell, and at the end what is wrong.
    std::string Tell(std::vector<std::string> commands, int exitCode = 0) {
        options.commands = std::move(commands);
        testing::internal::CaptureStdout();
        testing::internal::CaptureStderr();
        const int ended = PlayToTheEnd().second;
        std::string told =
            testing::internal::GetCapturedStdout() + testing::internal::GetCapturedStderr();
        EXPECT_EQ(ended, exitCode) << told;
        return told;
    }

    // What each case tells. All play in one started game, by one player, who keeps what they get;
    // whatever a case leaves open is gone before the next one.
    std::vector<std::string> TellEach(const std::vector<std::vector<std::string>>& cases) {
        std::vector<std::string> commands, told;
        for (const auto& one : cases) {
            commands.emplace_back("BeginCase");
            commands.insert(commands.end(), one.begin(), one.end());
            commands.insert(commands.end(), {"EndCase", "Restart"});
        }
        const std::string all = Tell(std::move(commands));
        for (std::size_t at = 0; (at = all.find(beginOfCase, at)) != all.npos;) {
            at += beginOfCase.size();
            told.push_back(all.substr(at, all.find(endOfCase, at) - at));
        }
        EXPECT_EQ(told.size(), cases.size()) << all;
        told.resize(cases.size());
        return told;
    }

    // The sentence with which each command fails, in one started game.
    std::string Refusals(std::vector<std::string> commands) {
        for (std::string& command : commands) command.insert(0, "Refused ");
        return Tell(std::move(commands));
    }

    // Where each of them began. Where they wait now depends on the moment, and so does what runs
    // without an owner, such as a save, what people behind the main screen do, and what is fetched.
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
        std::ignore = commands->Run("EndRefusal");  // the program would end with the failure
    }

    static constexpr std::string_view beginOfCase = "{case}\n", endOfCase = "{end}\n";

    const DayOfTests day;
    TemporaryFolder folder;
    Options options;
    std::function<bool()> done;  // what the command "WaitUntilDone" waits for
    std::function<void(Commands&)> addCommands = [](Commands&) {};
    Constants constants{
        .GAME_ID = "test", .CLOUD_URL = "service:", .GOOGLE_OPENID = "service:/signin"};
};
