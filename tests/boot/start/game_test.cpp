#include "boot/start/Game.h"

#include "boot/glue/ConstantsProvider.h"
#include "engine/files/temporary_folder.h"
#include "engine/host/host.h"
#include "engine/host/options.h"
#include "engine/node/node_tree.h"
#include "foundation/console/commands.h"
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
            for (int i = 0; i < 10; ++i) co_yield NextStep;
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
