// The story of an episode: which tasks are done, and which can be done now.
#pragma once
#include "story/episodes/model/TaskTreeData.h"

#include <memory>

using StoryTasks = std::vector<const StoryTaskData*>;  // in the order of their document

// It keeps no copy of the progress, so a restored or merged one counts at once.
struct ITaskTree {
    virtual ~ITaskTree() = default;
    virtual const TaskTreeData& Data() const = 0;
    virtual const TaskTreeStateData& GetStateData() const = 0;

    virtual StoryTasks GetTasks() const = 0;
    virtual StoryTasks GetActiveTasks() const = 0;  // not done, and all before them are
    virtual StoryTasks GetCompletedTasks() const = 0;
    virtual StoryTasks GetRoots() const = 0;  // need no other task
    virtual StoryTasks GetDependingTasks(std::string_view taskId) const = 0;
    virtual const StoryTaskData* GetTaskFromId(std::string_view taskId) const = 0;  // or none
    virtual std::vector<std::string> GetActiveTaskIds() const = 0;

    virtual bool IsTaskCompleted(std::string_view taskId) const = 0;
    virtual bool IsTaskActive(std::string_view taskId) const = 0;
    virtual bool AnyLeft() const = 0;  // a task is active

    // Those since the list of tasks was last seen. The ids change with the next completion. A task
    // that the content no longer has is null.
    virtual const std::vector<std::string>& GetLastCompletedTaskIds() const = 0;
    virtual StoryTasks GetLastCompletedTasks() const = 0;

    // Completed tasks, now and before the last completions; as a share of all, 0 without any.
    virtual int NumTasks() const = 0;
    virtual int Progress() const = 0;
    virtual int LastProgress() const = 0;
    virtual float NormalizedProgress() const = 0;
    virtual float NormalizedLastProgress() const = 0;

    virtual void CompleteTask(std::string taskId) = 0;
    virtual void UncompleteTask(std::string taskId) = 0;  // for developers; nobody hears of it
    // The same for all of them: these are done, and none of them lately.
    virtual void SetCompletedTasks(std::vector<std::string> taskIds) = 0;
    virtual void ClearLastCompletedTask() = 0;
};
