#include "engine/canvas/button.h"
#include "foundation/text/format.h"
#include "game_run.h"

#include <filesystem>
#include <map>
#include <sstream>

namespace {
struct UsedBoosters : GameTest {
    // What the player has at the end, and the top view.
    std::string After(std::vector<std::string> commands) {
        commands.insert(commands.end(), {"Items.Print", "View.Stack"});
        std::istringstream lines(RunCommands(std::move(commands)));
        std::string coins, hammers, winds, top;
        for (std::string line; std::getline(lines, line);) {
            const auto take = [&line](std::string_view name, std::string& into) {
                if (line.starts_with(name)) into = line.substr(name.size());
            };
            take("Inventory.Coin ", coins);
            take("Inventory.BoosterClearSingle ", hammers);
            take("Inventory.BoosterShuffle ", winds);
            if (line.find("View") != line.npos && top.empty()) top = line;
        }
        return Format("coins {0} hammers {1} winds {2} {3}", coins, hammers, winds, top);
    }
};
}  // namespace

TEST_F(UsedBoosters, AreTakenWhenTheyAct) {
    EXPECT_EQ(After({"Level 24", "Items.Give Inventory.BoosterClearSingle 2",
                     "Items.Give Inventory.BoosterShuffle 2", "Levels.Play",
                     "Input.Press BoosterClearSingle"}),
              "coins 0 hammers 2 winds 2 GameView")
        << "no booster is used up while the player aims";
    EXPECT_EQ(After({"Levels.Play", "Input.Press BoosterClearSingle", "Board.Swipe 3 1"}),
              "coins 0 hammers 1 winds 2 GameView");
    EXPECT_EQ(After({"Levels.Play", "Input.Press BoosterShuffle", "Input.Press Confirm"}),
              "coins 0 hammers 1 winds 1 GameView");
    EXPECT_EQ(
        After({"Level 11", "Input.Press Play", "Wait 1", "Tutorials.Enable on", "Input.Press Start",
               "Wait 2", "Input.Press BoosterClearSingle", "Wait 1", "Board.Swipe 1 1", "Wait 3"}),
        "coins 0 hammers 1 winds 1 GameView")
        << "the tutorial uses up no booster";

    options.step = 0.01;
    const std::string click = "Input.Drag BoosterClearSingle 0 0";
    EXPECT_EQ(After({"Level 24", "Levels.Play", click, "Wait 0.1", click, "Board.Swipe 3 1"}),
              "coins 0 hammers 0 winds 1 GameView")
        << "a double click doesn't put it down again";
}

// After each of these, the board takes moves, and the booster can be chosen again.
TEST_F(UsedBoosters, CancellingABoosterUnblocksTheBoard) {
    const std::vector<std::string> ways[] = {
        {"Input.Press BoosterClearSingle", "Input.Key Escape"},
        {"Input.Press BoosterClearSingle", "Input.Press ChosenBooster/Selected"},
        {"Input.Press BoosterClearSingle", "Input.Press Pause", "Input.Press Resume"},
        {"Input.Press BoosterShuffle", "Input.Press Cancel"},
        {"Input.Press BoosterShuffle", "Input.Key Escape"},
        {"Input.Press BoosterClearSingle", "View.Close", "Levels.Play"},
        {"Input.Press BoosterClearSingle", "Levels.Win", "Input.Press Continue",
         "Input.Press PlayNext", "Input.Press Start"}};
    for (const auto& way : ways) {
        std::vector<std::string> commands{"Level 24", "Items.Give Inventory.BoosterClearSingle 1",
                                          "Items.Give Inventory.BoosterShuffle 1", "Levels.Play"};
        commands.insert(commands.end(), way.begin(), way.end());
        commands.insert(commands.end(), {"Input.Press BoosterClearSingle", "Board.Swipe 3 1"});
        options.dataFolder = folder / std::to_string(&way - ways);
        const std::string held = After(commands);
        EXPECT_TRUE(held.ends_with("hammers 0 winds 1 GameView")) << way.back() << ": " << held;
    }
}

TEST_F(UsedBoosters, AreSoldToThoseWhoHaveNone) {
    EXPECT_EQ(After({"Level 24", "Items.Give Inventory.Coin 2000", "Levels.Play",
                     "Input.Press BoosterClearSingle", "Input.Press Exit"}),
              "coins 2000 hammers 0 winds 0 GameView");
    EXPECT_EQ(After({"Levels.Play", "Input.Press BoosterClearSingle", "Input.Press Refill",
                     "Input.Press BoosterClearSingle", "Board.Swipe 3 1"}),
              "coins 100 hammers 2 winds 0 GameView");
    EXPECT_EQ(After({"Levels.Play", "Input.Press BoosterShuffle", "Input.Press Refill",
                     "Input.Press Close"}),
              "coins 100 hammers 2 winds 0 BoosterRefillView")
        << "after the shop it asks again";
}

// Copies the files as they were at one moment. Saves are first written under a temporary name, and
// may happen while other files are copied.
static void CopySnapshot(const std::filesystem::path& from, const std::filesystem::path& to) {
    using namespace std::filesystem;
    const auto lastWrites = [&] {
        std::map<path, file_time_type> times;
        std::error_code isGone;
        for (const auto& entry : recursive_directory_iterator(from))
            times[entry.path()] = entry.last_write_time(isGone);
        return times;
    };
    for (;;) {
        const auto before = lastWrites();
        std::error_code isGone;
        remove_all(to);
        copy(from, to, copy_options::recursive, isGone);
        if (!isGone && lastWrites() == before) return;
    }
}

// Copies the data folder in the frames after a purchase.
TEST_F(UsedBoosters, PriceAndBoosterAreSavedTogether) {
    constexpr int copies = 4;
    addCommands = [this](Commands& commands) {
        commands.Add("BuyAndCopyData", "", [this]() -> Routine {
            NodeTree::Current().Root().FindNodes("Refill").at(0)->Find<Button>()->Press();
            for (int i = 0; i < copies; ++i) {
                CopySnapshot(options.dataFolder, folder / std::to_string(i));
                for (int frames = 0; frames < i * i; ++frames) co_yield NextStep;
            }
        });
    };
    RunCommands({"Level 24", "Items.Give Inventory.Coin 2000", "Levels.Play",
                 "Input.Press BoosterClearSingle", "Preferences.WriteNow", "BuyAndCopyData"});
    const std::string before = "coins 2000 hammers 0 winds 0 MainView",
                      after = "coins 100 hammers 3 winds 0 MainView";
    for (int i = 0; i < copies; ++i) {
        options.dataFolder = folder / std::to_string(i);
        const std::string found = After({});
        EXPECT_TRUE(found == before || found == after) << found;
    }
    options.dataFolder = folder / "data";
    EXPECT_EQ(After({}), after);
}
