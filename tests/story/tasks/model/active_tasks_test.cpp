#include "story/episodes/model/StoryPlayer.h"
#include "story/tasks/model/ActiveTaskCollection.h"
#include "story/tasks/model/FirstTaskEvaluator.h"
#include "story/tasks/model/ITaskTree.h"
#include "story/tasks/model/TaskCosts.h"
#include "story/tasks/model/TaskEndOfContent.h"
#include "story/tasks/model/TaskProgressionCalculator.h"
#include "story/tasks/view/TaskProgressBar.h"

#include <gtest/gtest.h>

namespace {
struct NoBars : ITaskProgressBarController {
    void DisableUpdate(TaskProgressBar&) override {}
    void EnableUpdate(TaskProgressBar&) override {}
};

struct ActiveTasksTest : testing::Test, StoryPlayer, ITaskEndOfContentProvider {
    ActiveTasksTest()
        : StoryPlayer({{"First", "begin*, floor < begin, table < floor"},
                       {"Second", "letter*, easel < letter, walls < letter"}}) {
        endOfContent.Register(*this);
        order.config->orderedEpisodeIds = {{"First"}, {"Second"}};
    }
    bool IsEndOfContent() const override { return isOver; }

    bool isOver = false;
    const EpisodeCurrencyGetter currencies;
    const EpisodeTierTaskCostGetter tierCosts;
    TaskCostCalculator costs{currencies, tierCosts, tiers};
    FirstTaskEvaluator firstTasks{model, trees.factory, progression.model};
    TaskEndOfContentProviderRegistry endOfContent;
    ActiveTaskCollection tasks{endOfContent, firstTasks, costs, model};
    const NoBars bars;
    const ActiveTaskCollectionController controller{tasks, model, trees.taskEvents, trees.factory,
                                                    bars};
};
}  // namespace

TEST_F(ActiveTasksTest, FollowThePlayer) {
    int changes = 0;
    const Connection changed = tasks.Changed.Connect([&] { ++changes; });
    Play("First");
    EXPECT_TRUE(tasks.HasAnyActiveAutomaticTasks());
    EXPECT_EQ(tasks.CountAffordableActiveTasks(1000), 0);
    Tree()->CompleteTask("begin");
    EXPECT_EQ(changes, 2);
    EXPECT_EQ(tasks.IterateActiveTasks().size(), 1u);
    EXPECT_EQ(tasks.CountAffordableActiveTasks(149), 0);
    EXPECT_EQ(tasks.CountAffordableActiveTasks(150), 1);

    Tree()->CompleteTask("floor");
    Tree()->CompleteTask("table");
    EXPECT_TRUE(tasks.HasAnyActiveTasks()) << "the next episode waits";
    EXPECT_EQ(tasks.CountAffordableActiveTasks(0), 1);
    isOver = true;
    EXPECT_FALSE(tasks.HasAnyActiveTasks());
    EXPECT_EQ(tasks.CountAffordableActiveTasks(0), 0);
}

TEST_F(ActiveTasksTest, ALaterEpisodeBeginsWithAPresent) {
    Play("First", "begin");
    EXPECT_FALSE(firstTasks.IsTaskIdFirst("begin"));
    EXPECT_FALSE(firstTasks.IsCurrentTaskFirstPlayableTask());
    EXPECT_TRUE(firstTasks.IsFirstTaskFromCurrentEpisodeCompleted());
    Play("Second");
    EXPECT_TRUE(firstTasks.IsTaskIdFirst("letter"));
    EXPECT_FALSE(firstTasks.IsCurrentTaskFirstPlayableTask());
    Tree()->CompleteTask("letter");
    EXPECT_TRUE(firstTasks.IsTaskIdFirstPlayableTask("easel"));
    EXPECT_FALSE(firstTasks.IsTaskIdFirstPlayableTask("walls"));
    EXPECT_TRUE(firstTasks.IsCurrentTaskFirstPlayableTask());
    EXPECT_EQ(tasks.CountAffordableActiveTasks(0), 1);
}

TEST_F(ActiveTasksTest, AreFoundByLocationAndCustomizable) {
    const StoryTaskData lamp{.id = "lamp", .locationId = "Room"},
        sign{.id = "sign", .locationId = "Quay"},
        table{.id = "table", .locationId = "Quay", .mainCustomizableId = "Table"};
    for (const ActiveTask& task : {ActiveTask{&lamp, false}, {&sign, false}, {&table, true}})
        tasks.Add(task);
    EXPECT_EQ(tasks.CountActiveTasksInLocation("Quay"), 1);
    EXPECT_EQ(tasks.IterateTasksInLocation("Quay").size(), 2u);
    EXPECT_FALSE(tasks.IsLocationIdActive("Attic"));
    EXPECT_EQ(tasks.TryFindLocationIdFromActiveTasks({"Attic", "Quay", "Room"}), "Room");
    EXPECT_EQ(tasks.TryFindLocationIdFromActiveTasks({"Attic", "Quay"}), "Quay");
    EXPECT_EQ(tasks.TryFindCompletedTaskFromCustomizableId("Table")->data, &table);
    EXPECT_FALSE(tasks.TryFindCompletedTaskFromCustomizableId("Lamp"));
    tasks.Clear();
    EXPECT_FALSE(tasks.TryFindLocationIdFromActiveTasks({"Quay"}));
}

TEST_F(ActiveTasksTest, CostsAddUp) {
    TaskTreeCostCalculator sums(costs, currencies);
    const GameItemId star{"", "star"};
    Play("First", "begin floor");
    const Episode& episode = *model.CurrentEpisode();
    EXPECT_EQ(sums.CalculateTotalCost(episode, *Tree()), (GameItemAmount{star, 300}));
    EXPECT_EQ(sums.CalculateTotalCompletedCost(episode, *Tree()), (GameItemAmount{star, 150}));
    EXPECT_EQ(GameItemAmountMerger::Merge({{}, 0}, {star, 7}), (GameItemAmount{star, 7}));
    EXPECT_THROW(GameItemAmountMerger::Merge({star, 1}, {{"", "Coin"}, 1}), std::logic_error);
}

TEST_F(ActiveTasksTest, ProgressExcludesAutomaticTasks) {
    Play("First", "begin floor");
    const TaskProgressionResult progress = TaskProgressionCalculator().Calculate(*Tree());
    EXPECT_TRUE(progress.Current().Equals({1, 2}));
    EXPECT_TRUE(progress.Last().Equals({0, 2}));
    EXPECT_LT(progress.Last(), progress.Current());
    EXPECT_FALSE(progress.Last().Equals({0, 3}));
    EXPECT_THROW((void)(progress.Last() == TaskProgress{0, 3}), std::logic_error);
    EXPECT_EQ(TaskProgress().NormalizedValue(), 0);
}
