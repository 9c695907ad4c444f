// What follows from the dependencies of a tree, whatever has been done.
#pragma once
#include "story/episodes/model/TaskTreeData.h"

#include <map>

struct ITaskTree;

class TaskTreeDependenciesResolver {
public:
    explicit TaskTreeDependenciesResolver(const TaskTreeData& treeData) : treeData_(treeData) {}
    // Every task that has to be done before this one, the farthest first and each behind those that
    // it needs. It is among them itself only if its dependencies lead in a circle.
    std::vector<std::string> FindAllDependenciesOfTask(const std::string& startTaskId) const;
    // Null for those that the tree doesn't have.
    std::vector<const StoryTaskData*> ConvertDependenciesToTaskData(
        const std::vector<std::string>& dependenciesIds) const;

private:
    const TaskTreeData& treeData_;
};

class TaskTreeTaskFinder {
public:
    explicit TaskTreeTaskFinder(const TaskTreeData& taskTreeData) : treeData_(taskTreeData) {}
    const StoryTaskData* TryFindLastTask() const;  // the first one on which none depends
    bool DoesAnyTasksDependOnTask(const StoryTaskData& taskToCheck) const;

private:
    const TaskTreeData& treeData_;
};

// Numbers the tasks of a tree: first those without dependencies, then those one step behind them,
// and so on. Analytics compares players by it.
class TaskTreeIndexCalculator {
public:
    // 0 for a task that the tree doesn't have. Computed once for each id of a tree.
    int CalculateIndexFromTaskId(const ITaskTree& taskTree, const std::string& taskId);

private:
    using Indices = std::map<std::string, int>;
    std::map<std::string, Indices> indicesByTree_;
};
