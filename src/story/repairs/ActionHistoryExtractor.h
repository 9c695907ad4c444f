// Tells which records of scenes the player would have met on the way to a task.
#pragma once
#include "IncludeTask.h"
#include "story/actions/CutsceneData.h"
#include "story/cutscenes/ICutsceneFactory.h"
#include "story/cutscenes/IHistoryTrackedAction.h"

#include <concepts>

struct StoryTaskData;
struct TaskTreeData;

struct ActionHistoryEntry {
    const StoryTaskData* taskData;                 // in whose scene it is
    std::shared_ptr<const ActionData> actionData;  // keeps its document
};
using ActionHistory = std::vector<ActionHistoryEntry>;

struct IActionHistoryExtractor {
    virtual ~IActionHistoryExtractor() = default;
    // In the order of the story. The tree stays until the routine has ended.
    virtual Routine CalculateFromTask(const TaskTreeData& treeData, std::string taskId,
                                      IncludeTask includeStartTask,
                                      EnumeratorResult<ActionHistory> result) = 0;
    // The same for these tasks, in their order.
    virtual Routine CalculateFromTasks(std::vector<const StoryTaskData*> tasks,
                                       EnumeratorResult<ActionHistory> result) = 0;

    // Those of one kind, in the same order.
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
    static constexpr std::size_t BATCH_COUNT = 20;  // so many scenes are loaded side by side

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
