// Calculations on the dependencies of a tree, regardless of the player's progress.
#pragma once
#include "story/episodes/model/TaskTreeData.h"

#include <map>

struct ITaskTree;

class TaskTreeDependenciesResolver {
public:
    explicit TaskTreeDependenciesResolver(const TaskTreeData& treeData) : treeData_(treeData) {}
    // All tasks that must be done before this one, each after its own dependencies. Contains the
    // task itself only if its dependencies form a cycle.
    std::vector<std::string> FindAllDependenciesOfTask(const std::string& startTaskId) const;
    // Contains null for ids that the tree doesn't have.
    std::vector<const StoryTaskData*> ConvertDependenciesToTaskData(
        const std::vector<std::string>& dependenciesIds) const;

private:
    const TaskTreeData& treeData_;
};

class TaskTreeTaskFinder {
public:
    explicit TaskTreeTaskFinder(const TaskTreeData& taskTreeData) : treeData_(taskTreeData) {}
    const StoryTaskData* TryFindLastTask() const;  // the first task that no other depends on
    bool DoesAnyTasksDependOnTask(const StoryTaskData& taskToCheck) const;

private:
    const TaskTreeData& treeData_;
};

// Numbers the tasks of a tree: first those without dependencies, then those one step after them,
// and so on. Analytics events contain the number, so that tasks can be sorted by it.
class TaskTreeIndexCalculator {
public:
    // Returns 0 for a task that the tree doesn't have.
    int CalculateIndexFromTaskId(const ITaskTree& taskTree, const std::string& taskId);

private:
    using Indices = std::map<std::string, int>;
    // Not by the tree's id, because newer content may have other tasks under the same id.
    std::map<const TaskTreeData*, Indices> indicesByTree_;
};
