#include "TaskTreeGraph.h"

#include "ITaskTree.h"
#include "foundation/collections/contains.h"

#include <algorithm>
#include <set>

namespace {
struct TaskNode {
    std::vector<TaskNode*> dependentTasks;
    bool hasDependencies = false;
    int depth = 0;
    bool isOnPath = false;  // on the current path, so a cycle ends here
};

// A task that is reached by several paths keeps the depth from the last path.
void AssignDepth(TaskNode& node, int depth) {
    if (node.isOnPath) return;
    node.depth = depth;
    node.isOnPath = true;
    for (TaskNode* const out : node.dependentTasks) AssignDepth(*out, depth + 1);
    node.isOnPath = false;
}

std::map<std::string, TaskNode> NodesOf(const TaskTreeData& tree) {
    std::map<std::string, TaskNode> nodes;
    for (const StoryTaskData& task : tree.tasks) nodes[task.id];
    for (const auto& [id, dependencies] : tree.dependencies)
        for (const std::string& dependency : dependencies) {
            const auto task = nodes.find(id), needed = nodes.find(dependency);
            if (task == nodes.end() || needed == nodes.end()) continue;
            task->second.hasDependencies = true;
            needed->second.dependentTasks.push_back(&task->second);
        }
    return nodes;
}

std::map<std::string, int> IndicesOf(const TaskTreeData& tree) {
    std::map<std::string, TaskNode> nodes = NodesOf(tree);
    std::vector<std::pair<int, std::string>> order;
    for (const StoryTaskData& task : tree.tasks)
        if (TaskNode& node = nodes[task.id]; !node.hasDependencies) AssignDepth(node, 0);
    for (const StoryTaskData& task : tree.tasks) order.emplace_back(nodes[task.id].depth, task.id);
    std::ranges::stable_sort(order, {}, &std::pair<int, std::string>::first);

    std::map<std::string, int> indices;
    for (const auto& [depth, id] : order) indices.emplace(id, int(indices.size()));
    return indices;
}

void AddAfterDependencies(const std::string& id, const TaskTreeData& tree,
                          std::set<std::string>& met, std::vector<std::string>& inOrder) {
    if (!met.insert(id).second) return;
    for (const std::string& dependency : tree.dependencies.DependenciesOf(id))
        AddAfterDependencies(dependency, tree, met, inOrder);
    inOrder.push_back(id);
}
}  // namespace

std::vector<std::string> TaskTreeDependenciesResolver::FindAllDependenciesOfTask(
    const std::string& startTaskId) const {
    std::vector<std::string> found, frontier = {startTaskId};
    while (!frontier.empty()) {
        std::vector<std::string> next;
        for (const std::string& id : frontier)
            for (const std::string& dependency : treeData_.dependencies.DependenciesOf(id)) {
                if (Contains(found, dependency)) continue;
                found.push_back(dependency);
                next.push_back(dependency);
            }
        frontier = std::move(next);
    }
    std::ranges::reverse(found);
    // Sorts them once more, because another dependency may need one of the task's direct
    // dependencies.
    std::set<std::string> met;
    std::vector<std::string> inOrder;
    for (const std::string& id : found) AddAfterDependencies(id, treeData_, met, inOrder);
    return inOrder;
}

std::vector<const StoryTaskData*> TaskTreeDependenciesResolver::ConvertDependenciesToTaskData(
    const std::vector<std::string>& dependenciesIds) const {
    std::vector<const StoryTaskData*> tasks;
    for (const std::string& id : dependenciesIds) tasks.push_back(treeData_.Find(id));
    return tasks;
}

const StoryTaskData* TaskTreeTaskFinder::TryFindLastTask() const {
    const auto found = std::ranges::find_if(treeData_.tasks, [this](const StoryTaskData& task) {
        return !DoesAnyTasksDependOnTask(task);
    });
    return found == treeData_.tasks.end() ? nullptr : &*found;
}

bool TaskTreeTaskFinder::DoesAnyTasksDependOnTask(const StoryTaskData& taskToCheck) const {
    return std::ranges::any_of(treeData_.dependencies, [&](const auto& entry) {
        return Contains(entry.second, taskToCheck.id);
    });
}

int TaskTreeIndexCalculator::CalculateIndexFromTaskId(const ITaskTree& taskTree,
                                                      const std::string& taskId) {
    const TaskTreeData& data = taskTree.Data();
    const auto [tree, isNew] = indicesByTree_.try_emplace(&data);
    if (isNew) tree->second = IndicesOf(data);
    const auto found = tree->second.find(taskId);
    return found == tree->second.end() ? 0 : found->second;
}
