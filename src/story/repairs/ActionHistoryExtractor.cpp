#include "ActionHistoryExtractor.h"

#include "foundation/fibers/fiber_helper.h"
#include "foundation/log/log.h"
#include "story/cutscenes/CutsceneAsset.h"
#include "story/tasks/model/TaskTreeGraph.h"

#include <algorithm>

namespace {
constexpr LogCategory historyLog{"ActionHistory"};

// Many tasks have no scene yet. A scene that can't be read is left out as well, but logged.
void AddActions(const StoryTaskData& task, const CutsceneAssetResult& loaded,
                ActionHistory& history) {
    if (!loaded.scene) {
        if (loaded.failure == CutsceneFailure::CouldNotBeLoaded)
            Log::Warning(historyLog, "{0}", loaded.problem);
        return;
    }
    const CutsceneAsset::DataOrError document = loaded.scene->Data();
    if (!document) return Log::Warning(historyLog, "{0}", document.error());
    for (const ActionData* const action : (*document)->Actions())
        history.push_back({&task, {*document, action}});
}
}  // namespace

Routine ActionHistoryExtractor::CalculateFromTask(const TaskTreeData& treeData, std::string taskId,
                                                  IncludeTask includeStartTask,
                                                  EnumeratorResult<ActionHistory> result) {
    const TaskTreeDependenciesResolver resolver(treeData);
    std::vector<std::string> ids = resolver.FindAllDependenciesOfTask(taskId);
    if (includeStartTask == IncludeTask::Yes) ids.push_back(taskId);
    std::vector<const StoryTaskData*> tasks = resolver.ConvertDependenciesToTaskData(ids);
    std::erase(tasks, nullptr);
    return CalculateFromTasks(std::move(tasks), std::move(result));
}

Routine ActionHistoryExtractor::CalculateFromTasks(std::vector<const StoryTaskData*> tasks,
                                                   EnumeratorResult<ActionHistory> result) {
    std::vector<EnumeratorResult<CutsceneAssetResult>> scenes(tasks.size());
    for (std::size_t first = 0; first < tasks.size(); first += BATCH_COUNT) {
        std::vector<Routine> loads;
        for (std::size_t i = first; i < std::min(first + BATCH_COUNT, tasks.size()); ++i)
            loads.push_back(cutsceneLoader_.LoadCutsceneAsset(tasks[i]->cutsceneGuid, scenes[i]));
        co_yield FiberHelper::RunParallel(std::move(loads));
    }
    result.value.clear();
    for (std::size_t i = 0; i < tasks.size(); ++i)
        AddActions(*tasks[i], scenes[i].value, result.value);
}
