#include "boot/start/Game.h"

#include "boot/glue/ConstantsProvider.h"
#include "boot/loading/BootView.h"
#include "engine/files/temporary_folder.h"
#include "engine/host/host.h"
#include "engine/host/options.h"
#include "engine/node/node_tree.h"
#include "foundation/console/commands.h"
#include "foundation/time/clock.h"
#include "mainflow/MainView.h"

#include <gtest/gtest.h>

namespace {
struct Secrets {
    std::optional<std::string> SHARED_GAME_SECRET = "of the test";
    void Members(MemberList& m) { m("SHARED_GAME_SECRET", SHARED_GAME_SECRET); }
};

struct GameTest : testing::Test {
    GameTest() {
        constants.AddConstantRepository(secrets);
        options.headless = true;
        options.step = 0.05;
        options.dataFolder = folder / "data";
    }

    // What the command "Look" saw: whether the main screen is there, and no longer the one of the
    // last time.
    std::string Play() {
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
        Game game(host, constants);
        game.Start();
        EXPECT_EQ(host.Run(), 0);
        return seen;
    }

    TemporaryFolder folder;
    Options options;
    Secrets secrets;
    ConstantsProvider constants;
};
}  // namespace

TEST_F(GameTest, LeadsToOneMainScreenAlsoWhenItBeginsAnew) {
    options.commands = {"Look", "Look", "Restart", "Look"};
    EXPECT_EQ(Play(), "new old new ");
}

TEST_F(GameTest, AVersionThatIsTooOldDoesNotGoOn) {
    options.facts = {{"versionNumber", "0"}};
    options.frames = 50;
    EXPECT_EQ(Play(), "");
}

TEST_F(GameTest, NewPlayersBeginWithAButton) {
    options.frames = 200;
    Host host({"Test", "test", "1.0", 1}, options);
    Game game(host, constants);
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
        {{"Input.Key Escape", "Input.Key Escape", "Wait 1"}, "MainView\n"},
        {{"Wait 0", "Input.Key Escape", "Wait 0", "Input.Key Escape", "Wait 0", "Input.Key Escape"},
         "QuitGameView\nMainView\n"},
        {{"View.Show Gallery/Parts", "View.Show Reboot/RebootView", "Input.Press Confirm",
          "View.Close", "Wait 1"},
         "Parts\nMainView\n"},
        {{"Input.Key Escape", "View.Show Gallery/Parts", "Restart", "Wait 0", "Restart", "Wait 4"},
         "MainView\n"},
    };
    for (const auto& one : cases) {
        options.commands = one.commands;
        options.commands.emplace_back("View.Stack");
        testing::internal::CaptureStdout();
        Play();
        EXPECT_EQ(testing::internal::GetCapturedStdout(), one.stack);
    }
}
