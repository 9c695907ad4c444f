// The tasks that became available with the last completed task, until they're shown.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <memory>
#include <vector>

struct IPlayCutsceneEvents;
struct ITaskTree;
struct StoryTaskData;

struct INewTaskCollection {
    virtual ~INewTaskCollection() = default;
    virtual void AddNewTask(const StoryTaskData& newTask) = 0;
    virtual void Clear() = 0;
    virtual const std::vector<const StoryTaskData*>& NewTasks() const = 0;
};

class NewTaskCollection final : public INewTaskCollection {
public:
    void AddNewTask(const StoryTaskData& newTask) override { newTasks_.push_back(&newTask); }
    void Clear() override { newTasks_.clear(); }
    const std::vector<const StoryTaskData*>& NewTasks() const override { return newTasks_; }

private:
    std::vector<const StoryTaskData*> newTasks_;
};

// Compares the open tasks before and after each completed task, even if that has no scene.
class NewTaskCollectionController {
public:
    NewTaskCollectionController(INewTaskCollection& newTaskCollection, IPlayCutsceneEvents& events);

private:
    Routine StoreOpenTasks(std::shared_ptr<const ITaskTree> tree);
    void Collect(const ITaskTree& tree);

    INewTaskCollection& newTaskCollection_;
    std::vector<const StoryTaskData*> oldActiveTasks_;
    Connection preView_, taskCompleted_;
};
