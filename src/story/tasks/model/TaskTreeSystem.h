// Stores the progress of all trees, and notifies listeners of it.
#pragma once
#include "ITaskEvents.h"
#include "ITaskTreeFactory.h"
#include "story/episodes/model/TaskTreeData.h"

#include <map>

struct IUserSettings;

// The "tasktree" section of the player's save.
struct TaskTreePersistableState {
    std::map<std::string, TaskTreeStateData, std::less<>> taskTreesData;  // by tree id
    bool hasMergedTasks = false;  // tasks from another device wait to be shown; not stored

    void Members(MemberList& m);
    // Completed tasks always stay completed.
    void MergeFromOther(const TaskTreePersistableState& newest,
                        const TaskTreePersistableState* last);
};

class TaskTreeFactory final : public ITaskTreeFactory {
public:
    TaskTreeFactory(IUserSettings& userSettings, ITaskEvents& taskEvents)
        : userSettings_(userSettings), taskEvents_(taskEvents) {}
    std::shared_ptr<ITaskTree> CreateFromAsset(const TaskTreeAsset& taskTreeAsset) override;
    void ForgetTrees() override { cachedTaskTrees_.clear(); }

private:
    IUserSettings& userSettings_;
    ITaskEvents& taskEvents_;
    std::map<std::string, std::shared_ptr<ITaskTree>> cachedTaskTrees_;
};

class CompletedTasks final : public ICompletedTasks {
public:
    explicit CompletedTasks(IUserSettings& userSettings) : userSettings_(userSettings) {}
    bool IsCompleted(std::string_view taskTreeId, std::string_view taskId) const override;

private:
    IUserSettings& userSettings_;
};

struct TaskTreeSystem {
    explicit TaskTreeSystem(IUserSettings& userSettings)
        : factory(userSettings, taskEvents), completedTasks(userSettings) {}

    ITaskEvents taskEvents;
    TaskTreeFactory factory;
    CompletedTasks completedTasks;
};
