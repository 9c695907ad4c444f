// The progress of all trees: where it is stored, and who hears of it.
#pragma once
#include "ITaskEvents.h"
#include "ITaskTreeFactory.h"
#include "story/episodes/model/TaskTreeData.h"

#include <map>

struct IUserSettings;

// The section "tasktree" of the player's document.
struct TaskTreePersistableState {
    std::map<std::string, TaskTreeStateData, std::less<>> taskTreesData;  // by the ids of the trees
    bool hasMerged = false;  // tasks that were done elsewhere, until they are shown. Isn't stored

    void Members(MemberList& m);
    // Nothing that was done is ever undone.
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
