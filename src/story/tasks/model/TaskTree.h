#pragma once
#include "ITaskTree.h"

struct IEpisodeModel;
struct ITaskEvents;
struct ITaskTreeFactory;
struct IUserSettings;

// The tree of the current episode, or null.
std::shared_ptr<ITaskTree> CurrentTaskTree(const IEpisodeModel& episodes, ITaskTreeFactory& trees);

// The progress of one tree in the player's save. It's looked up on each access, because the save
// may be replaced at any time.
class TaskTreeStateStorage {
public:
    TaskTreeStateStorage(std::string key, IUserSettings& userSettings)
        : key_(std::move(key)), userSettings_(userSettings) {}
    TaskTreeStateData& State() const;  // empty before the first task is completed
    void Save() const;
    void SaveNow() const;  // written to disk at the end of this frame

private:
    const std::string key_;
    IUserSettings& userSettings_;
};

class TaskTree final : public ITaskTree {
public:
    TaskTree(const TaskTreeData& data, TaskTreeStateStorage progression, ITaskEvents& taskEvents)
        : data_(data), progression_(std::move(progression)), taskEvents_(taskEvents) {}

    const TaskTreeData& Data() const override { return data_; }
    const TaskTreeStateData& GetStateData() const override { return progression_.State(); }

    StoryTasks GetTasks() const override;
    StoryTasks GetActiveTasks() const override;
    StoryTasks GetCompletedTasks() const override;
    StoryTasks GetRoots() const override;
    StoryTasks GetDependingTasks(std::string_view taskId) const override;
    const StoryTaskData* GetTaskFromId(std::string_view taskId) const override;
    std::vector<std::string> GetActiveTaskIds() const override;

    bool IsTaskCompleted(std::string_view taskId) const override;
    bool IsTaskActive(std::string_view taskId) const override;
    bool AnyLeft() const override;

    const std::vector<std::string>& GetLastCompletedTaskIds() const override;
    StoryTasks GetLastCompletedTasks() const override;

    int NumTasks() const override { return int(data_.tasks.size()); }
    int Progress() const override { return int(GetCompletedTasks().size()); }
    int LastProgress() const override;
    float NormalizedProgress() const override { return FractionOfTasks(Progress()); }
    float NormalizedLastProgress() const override { return FractionOfTasks(LastProgress()); }

    void CompleteTask(std::string taskId) override;
    void UncompleteTask(std::string taskId) override;
    void SetCompletedTasks(std::vector<std::string> taskIds) override;
    void ClearLastCompletedTask() override;

private:
    template <class Test> StoryTasks FilterTasks(Test test) const;
    float FractionOfTasks(int tasks) const {
        return NumTasks() ? float(tasks) / float(NumTasks()) : 0;
    }

    const TaskTreeData& data_;
    const TaskTreeStateStorage progression_;
    ITaskEvents& taskEvents_;
};
