#include "engine/canvas/text.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "game_run.h"
#include "story/tasks/view/ChooseTaskView.h"
#include "story/tasks/view/TaskButton.h"

#include <numeric>
#include <ranges>
#include <sstream>

namespace {
struct TasksTest : GameTest {
    using Lines = std::vector<std::vector<std::string>>;

    // The words of each line.
    static Lines WordsOf(const std::string& told) {
        Lines lines;
        std::istringstream text(told);
        for (std::string line; std::getline(text, line);) {
            std::istringstream words(line);
            lines.emplace_back(std::istream_iterator<std::string>(words),
                               std::istream_iterator<std::string>());
        }
        return lines;
    }
    static std::string StarsIn(const std::string& told) {
        for (const auto& words : WordsOf(told))
            if (words.size() > 1 && words[0].ends_with("star")) return words[1];
        return "0";
    }
};
}  // namespace

TEST_F(TasksTest, TotalPriceEqualsTheStarsSpent) {
    int price = 0, tasks = 0;
    for (const auto& words : WordsOf(RunCommands({"Tasks.Print"}))) {
        if (words[0] != "task" || words[3] == "auto") continue;
        price += std::stoi(words[3]);
        ++tasks;
    }
    EXPECT_EQ(tasks, 20);
    std::vector<std::string> commands(tasks, "Tasks.Play");
    commands.insert(commands.begin(), "Items.Give Inventory.star " + std::to_string(price + 7));
    commands.insert(commands.end(),
                    {"Wait 3", "View.Stack", "Episodes.Print", "Items.Print", "Input.Press Close"});
    const std::string told = RunCommands(commands);
    EXPECT_NE(told.find("ChooseTaskView\nMainView\n"), told.npos)
        << told << "the list of tasks must open";
    EXPECT_NE(told.find("Wrenna completed here\n"), told.npos) << told;
    EXPECT_EQ(StarsIn(told), "7") << told;
}

TEST_F(TasksTest, PayPresentsAndLeadIntoTheNextEpisode) {
    std::vector<std::string> commands(20, "Tasks.Play");
    commands.insert(commands.begin(), "Items.Give Inventory.star 9000");
    commands.insert(commands.end(), {"Tasks.Rewards", "Items.Print"});
    const std::string chapter = RunCommands(commands);
    for (const char* const line : {"present 7 given ", "present 13 given ", "present 20 given ",
                                   "Inventory.BoosterMagic 3\n"})
        EXPECT_NE(chapter.find(line), chapter.npos) << line << chapter;

    const std::string next =
        RunCommands({"Input.Press TaskButton", "Input.Press CompleteEpisode", "Tasks.Play",
                     "Episodes.Print", "Items.Print", "Tasks.Print"});
    EXPECT_NE(next.find("Brenwyn current here\n"), next.npos) << next;
    EXPECT_NE(next.find("Inventory.BoosterMagic 3\n"), next.npos)
        << "the boosters must only be given once" << next;
    EXPECT_NE(next.find("episode Brenwyn\ndone 1 of 8\n"), next.npos) << next;
}

TEST_F(TasksTest, RefusedTasksChangeNothingAndSayWhy) {
    EXPECT_EQ(Refusals({"Tasks.Play", "Tasks.Play moon", "Tasks.Play floor", "Tasks.Play arrival"}),
              "\"shutters\" costs 150, and the player has 0\n"
              "There is no task \"moon\" in Wrenna\n"
              "\"floor\" can't be done yet\n"
              "\"arrival\" is already done\n");
    const std::string told =
        RunCommands({"Input.Press TaskButton", "Input.Press Tasks/0/Card", "View.Texts",
                     "Input.Press PlayLevel", "View.Stack", "Tasks.Print"});
    EXPECT_NE(told.find("Missing/Amount: 150\n"), told.npos) << told;
    EXPECT_NE(told.find("\nGameView\n"), told.npos) << "the button must lead to a level\n" << told;
    EXPECT_EQ(told.find("done 1"), told.npos) << told;
}

// If the player touches something else first, the highlight ends, and the button behind the list
// can't be pressed any more.
TEST_F(TasksTest, PlayButtonBehindTheListOnlyWorksWhileItPulses) {
    const std::string openList = "Input.Press TaskButton", tooMuch = "Input.Press Tasks/0/Card",
                      close = "Input.Press Close", play = "Input.Drag Way/Play 0 0";
    const auto told = RunCases({
        {openList, tooMuch, close, "Wait 1", play, "View.Stack"},
        {openList, tooMuch, close, "Wait 1", "Input.Drag Name 0 0", play, "View.Stack"},
    });
    EXPECT_TRUE(told[0].starts_with("GameView\n")) << told[0];
    EXPECT_EQ(told[1], "ChooseTaskView\nMainView\n");
}

TEST_F(TasksTest, ListCanBeClosedWhileItsBarStillFills) {
    const std::string told = RunCommands({"Items.Give Inventory.star 150", "Tasks.Play", "Wait 3",
                                          "Input.Press TaskButton", "Wait 0.6", "Input.Press Close",
                                          "Wait 1", "View.Stack"});
    EXPECT_EQ(told, "MainView\n");
}

// As soon as the main screen is back, an impatient player presses one of its buttons. The season's
// button still has new points to show.
TEST_F(TasksTest, ListOpensRightAfterALevelWhateverIsPressed) {
    addCommands = [](Commands& commands) {
        commands.Add("PressSettingsOnTheWayToTheList", "", [&commands]() -> Routine {
            co_yield commands.Run("Input.Press GoToTasks");
            while (!NodeTree::Current().Root().FindBelow<ChooseTaskView>()) {
                if (Routine press = commands.Run("Input.Press Settings")) co_yield press;
                co_yield NextStep;
            }
            std::ignore = commands.Run("EndRefusal");
        });
    };
    const std::string told =
        RunCommands({"Level 40", "Items.Give Inventory.star 900", "Service.Begin season-pass-2",
                     home, "Levels.Play", "Levels.Win", "Input.Press LevelCompletedView/Continue",
                     "PressSettingsOnTheWayToTheList", "View.Stack"});
    EXPECT_TRUE(told.ends_with("\nChooseTaskView\nMainView\n")) << told;
}

// Even before the task is paid for, the main screen's counter agrees with the one in the list.
TEST_F(TasksTest, NoCounterRunsBackwards) {
    std::map<std::string, std::vector<int>> shown;
    addCommands = [&shown](Commands& commands) {
        commands.Add("Watch", "", [&shown] {
            FiberCtrl::Pool().Run([](auto* shown) -> Routine {
                for (;; co_yield NextStep)
                    for (Node* const stars : NodeTree::Current().Root().FindNodes("Stars/Amount"))
                        (*shown)[stars->Path()].push_back(std::stoi(stars->Find<Text>()->Get()));
            }(&shown));
        });
    };
    RunCommands({"Items.Give Inventory.star 400", "Watch", "Tasks.Play", "Wait 1"});
    ASSERT_EQ(shown.size(), 2u);
    for (const auto& [counter, amounts] : shown) {
        EXPECT_TRUE(std::ranges::is_sorted(amounts, std::greater())) << counter;
        EXPECT_EQ(amounts.back(), 250) << counter;
    }
}

TEST_F(TasksTest, ClosedTaskListLeavesNothingBehind) {
    std::vector<std::pair<int, std::string>> counts;  // of nodes and fibers
    addCommands = [&counts](Commands& commands) {
        commands.Add("Tasks.Open", "", [] {
            Node& button = NodeTree::Current().PersistentScene().AddChild("Button");
            button.Add<TaskButton>().Clicked.Raise();
            button.Destroy();
        });
        commands.Add("Count", "", [&counts] {
            counts.emplace_back(CountNodes(NodeTree::Current().Root()), StartedFibers());
        });
    };
    std::vector<std::string> commands;
    for (int i = 0; i < 50; ++i) {
        commands.insert(commands.end(), {"Tasks.Open", "Input.Press Close"});
        if (i % 49 == 0) commands.insert(commands.end(), {"Wait 1", "Count"});
    }
    commands.insert(commands.end(), {"Tasks.Open", "Restart", "Wait 1", "View.Stack"});
    EXPECT_EQ(RunCommands(commands), "MainView\n");
    ASSERT_EQ(counts.size(), 2u);
    EXPECT_EQ(counts[0], counts[1]);
}
