// The tasks of an episode: which are done, and which can be done now.
#pragma once
#include "story/episodes/model/TaskTreeData.h"

#include <memory>

// In the order of the episode's file, except for GetLastCompletedTasks.
using StoryTasks = std::vector<const StoryTaskData*>;

// Always reads the player's save, so it's up to date as soon as progress is restored or merged.
struct ITaskTree {
    virtual ~ITaskTree() = default;
    virtual const TaskTreeData& Data() const = 0;
    virtual const TaskTreeStateData& GetStateData() const = 0;

    virtual StoryTasks GetTasks() const = 0;
    virtual StoryTasks GetActiveTasks() const = 0;  // not done, but everything they depend on is
    virtual StoryTasks GetCompletedTasks() const = 0;
    virtual StoryTasks GetRoots() const = 0;  // depend on no other task
    virtual StoryTasks GetDependingTasks(std::string_view taskId) const = 0;
    virtual const StoryTaskData* GetTaskFromId(std::string_view taskId) const = 0;  // or null
    virtual std::vector<std::string> GetActiveTaskIds() const = 0;

    virtual bool IsTaskCompleted(std::string_view taskId) const = 0;
    virtual bool IsTaskActive(std::string_view taskId) const = 0;
    virtual bool AnyLeft() const = 0;  // true if any task is active

    // The tasks completed since the player last saw the list of tasks. Completing a task changes
    // the returned list of ids. Tasks that the content no longer has are null.
    virtual const std::vector<std::string>& GetLastCompletedTaskIds() const = 0;
    virtual StoryTasks GetLastCompletedTasks() const = 0;

    // NumTasks counts all tasks. The others count the completed ones, now and before the last
    // completed ones. The normalized versions are fractions of all tasks, and 0 if there are none.
    virtual int NumTasks() const = 0;
    virtual int Progress() const = 0;
    virtual int LastProgress() const = 0;
    virtual float NormalizedProgress() const = 0;
    virtual float NormalizedLastProgress() const = 0;

    virtual void CompleteTask(std::string taskId) = 0;
    // For tests. Doesn't raise TaskCompleted.
    virtual void UncompleteTask(std::string taskId) = 0;
    // Makes exactly these tasks completed, and clears the last completed ones. Doesn't raise
    // TaskCompleted.
    virtual void SetCompletedTasks(std::vector<std::string> taskIds) = 0;
    virtual void ClearLastCompletedTask() = 0;
};
