// Collects the records of all scenes that lead to a task.
#pragma once
#include "IncludeTask.h"
#include "story/actions/CutsceneData.h"
#include "story/cutscenes/ICutsceneFactory.h"
#include "story/cutscenes/IHistoryTrackedAction.h"

#include <concepts>

struct StoryTaskData;
struct TaskTreeData;

struct ActionHistoryEntry {
    const StoryTaskData* taskData;                 // the task whose scene it's in
    std::shared_ptr<const ActionData> actionData;  // keeps its document alive
};
using ActionHistory = std::vector<ActionHistoryEntry>;

struct IActionHistoryExtractor {
    virtual ~IActionHistoryExtractor() = default;
    // The result is in the order of the story. treeData must exist until the routine has ended.
    virtual Routine CalculateFromTask(const TaskTreeData& treeData, std::string taskId,
                                      IncludeTask includeStartTask,
                                      EnumeratorResult<ActionHistory> result) = 0;
    // Collects the records of these tasks' scenes, in the order of the tasks.
    virtual Routine CalculateFromTasks(std::vector<const StoryTaskData*> tasks,
                                       EnumeratorResult<ActionHistory> result) = 0;

    // Only the actions of type T, in the same order.
    template <std::derived_from<IHistoryTrackedAction> T>
    static std::vector<const T*> GetActionHistory(
        const ActionHistory& actionsInChronologicalOrder) {
        std::vector<const T*> found;
        for (const ActionHistoryEntry& entry : actionsInChronologicalOrder)
            if (auto* const action = dynamic_cast<const T*>(entry.actionData.get()))
                found.push_back(action);
        return found;
    }
};

class ActionHistoryExtractor final : public IActionHistoryExtractor {
public:
    static constexpr std::size_t BATCH_COUNT = 20;  // scenes that are loaded in parallel

    explicit ActionHistoryExtractor(ICutsceneLoader& cutsceneLoader)
        : cutsceneLoader_(cutsceneLoader) {}
    Routine CalculateFromTask(const TaskTreeData& treeData, std::string taskId,
                              IncludeTask includeStartTask,
                              EnumeratorResult<ActionHistory> result) override;
    Routine CalculateFromTasks(std::vector<const StoryTaskData*> tasks,
                               EnumeratorResult<ActionHistory> result) override;

private:
    ICutsceneLoader& cutsceneLoader_;
};
