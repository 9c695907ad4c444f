#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"
#include "story/episodes/model/StoryPlayer.h"
#include "story/tasks/model/ITaskTree.h"
#include "story/tasks/model/TaskTreeGraph.h"

#include <gtest/gtest.h>

using Ids = std::vector<std::string>;

static Ids IdsOf(const StoryTasks& tasks) {
    Ids ids;
    for (const StoryTaskData* const task : tasks) ids.push_back(task ? task->id : "none");
    return ids;
}

TEST(TaskTree, CompletedTasksUnlockDependentTasks) {
    StoryPlayer player({{"A", "floor, table < floor, lamp < floor, door < table lamp"}});
    player.Play("A", "floor");
    const auto tree = player.Tree();
    EXPECT_EQ(tree->GetActiveTaskIds(), (Ids{"table", "lamp"}));
    EXPECT_EQ(IdsOf(tree->GetRoots()), Ids{"floor"});
    EXPECT_EQ(IdsOf(tree->GetDependingTasks("lamp")), Ids{"door"});

    tree->ClearLastCompletedTask();
    tree->CompleteTask("lamp");
    tree->CompleteTask("gone");
    EXPECT_EQ(IdsOf(tree->GetLastCompletedTasks()), (Ids{"lamp", "none"}));
    EXPECT_EQ(tree->Progress(), 2);
    EXPECT_EQ(tree->NormalizedLastProgress(), 0.25f);

    tree->UncompleteTask("lamp");
    EXPECT_FALSE(tree->IsTaskActive("door"));
    for (const char* const task : {"lamp", "table", "door"}) tree->CompleteTask(task);
    EXPECT_FALSE(tree->AnyLeft());
}

// The task is paid for in the first event.
TEST(TaskTree, CompletionRaisesEventsInOrderAndIsSaved) {
    StoryPlayer player({{"A", "floor, table"}});
    player.Play("A");
    std::string told;
    const auto tell = [&](std::string_view event, const ITaskTree& tree) {
        told +=
            Format("{0} {1} {2}, ", event, tree.Progress(), tree.GetLastCompletedTaskIds().size());
    };
    const Connection done = player.trees.taskEvents.TaskCompleted.Connect(
        [&](const auto&, const ITaskTree& tree, const auto& task) { tell(task, tree); });
    const Connection last = player.trees.taskEvents.LastCompletedTasksChanged.Connect(
        [&](const auto&, const ITaskTree& tree) { tell("last", tree); });
    for (const char* const task : {"floor", "table"}) {
        player.Tree()->CompleteTask(task);
        KorvanePlayerPrefs::OnFrameEnd();
    }
    EXPECT_EQ(told, "floor 1 0, last 1 1, table 2 1, last 2 2, ");
    EXPECT_TRUE(player.IsOnDisk("A", "floor"));
    EXPECT_TRUE(player.IsOnDisk("A", "table")) << "other changes may wait for seconds";
}

TEST(TaskTree, IsRecreatedForNewContent) {
    StoryPlayer player({{"A", "floor"}});
    player.Play("A", "floor");
    const auto old = player.Tree();
    EXPECT_EQ(player.Tree(), old);
    player.Load({{"A", "floor, table"}});
    EXPECT_EQ(old->NumTasks(), 1) << "a tree that is still in use doesn't change";
    EXPECT_EQ(player.Tree()->GetActiveTaskIds(), Ids{"table"});
    EXPECT_THROW(player.trees.factory.CreateFromAsset({}), std::runtime_error);
    EXPECT_FALSE(player.trees.completedTasks.IsCompleted("B", "floor"));
}

TEST(TaskTree, MergesTasksOfOtherDevices) {
    using State = TaskTreePersistableState;
    State mine{{{"A", {{"1", "2"}, {"2"}}}, {"B", {{"x"}, {}}}}};
    // "1" was shown here long ago, so only "3" is new.
    mine.MergeFromOther({{{"A", {{"2", "3", "1"}, {"1", "3"}}}, {"C", {{"y"}, {"y"}}}}}, nullptr);
    EXPECT_EQ(JsonSerializer::Encode(mine),
              R"({"td":{"A":{"completed":["1","2","3"],"last":["2","3"]},)"
              R"("B":{"completed":["x"],"last":[]},)"
              R"("C":{"completed":["y"],"last":["y"]}}})");
}

TEST(TaskTree, MergeShowsTasksThatOneDeviceHasNotShown) {
    const struct {
        TaskTreeStateData mine, newest;
        Ids last;
    } cases[] = {{{{"1", "2"}, {}}, {{"1", "3"}, {}}, {"3"}},     // the third may earn a present
                 {{{"1", "2"}, {"2"}}, {{"1", "2"}, {}}, {"2"}},  // still waits to be shown here
                 {{{"1"}, {}}, {{"1", "2"}, {"2"}}, {"2"}},       // not shown on either device yet
                 {{{"1", "2"}, {}}, {{"1", "3", "4"}, {}}, {"2"}}};
    for (const auto& [mine, newest, last] : cases)
        for (const TaskTreePersistableState& known :
             {TaskTreePersistableState{}, {{{"A", mine}}}}) {
            TaskTreePersistableState merged{{{"A", mine}}};
            merged.MergeFromOther({{{"A", newest}}}, &known);
            EXPECT_EQ(merged.taskTreesData["A"].lastCompletedTaskIds, last);
        }
}

TEST(TaskTreeGraph, FindsAllIndirectDependencies) {
    const TaskTreeData tree = TreeOf("A", "S < A B, A < C, B < C D, C, D");
    const TaskTreeDependenciesResolver resolver(tree);
    EXPECT_EQ(resolver.FindAllDependenciesOfTask("S"), (Ids{"D", "C", "B", "A"}));
    EXPECT_EQ(IdsOf(resolver.ConvertDependenciesToTaskData({"D", "?"})), (Ids{"D", "none"}));
    EXPECT_EQ(TaskTreeTaskFinder(tree).TryFindLastTask()->id, "S");
}

TEST(TaskTreeGraph, NumbersTasksByTheirDepth) {
    const struct {
        const char *tasks, *order;
    } cases[] = {{"a, b < a, c, d < b c", "a c b d"},
                 {"z < y, y < x, x", "x y z"},
                 {"a, b < a c, c < b", "a b c"},      // a cycle
                 {"a, b < nobody, c < a", "a b c"}};  // "nobody" doesn't exist
    StoryPlayer player({{"A", ""}});
    TaskTreeIndexCalculator calculator;
    for (const auto& [tasks, order] : cases) {
        player.Load({{"A", tasks}});
        player.Play("A");
        std::map<int, std::string> found;
        for (const StoryTaskData* const task : player.Tree()->GetTasks())
            found[calculator.CalculateIndexFromTaskId(*player.Tree(), task->id)] = task->id;
        std::string line;
        for (const auto& [index, id] : found) line += (line.empty() ? "" : " ") + id;
        EXPECT_EQ(line, order) << tasks;
        EXPECT_EQ(calculator.CalculateIndexFromTaskId(*player.Tree(), "?"), 0);
    }
}
