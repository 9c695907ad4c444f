#include "ITaskFlowEvents.h"
#include "LevelFlowRules.h"
#include "NoAutoCutscenes.h"
#include "NoTasks.h"
#include "TaskActionRunner.h"
#include "boot/di/Container.h"

void RegisterTasks(Container& c) {
    c.AddClass<NoTasks>("NoTasks")
        .As<ILevelFlowTaskInitializer, ILevelFlowActiveTasksCounter, IActiveTaskCollection>();
    c.AddClass<ITaskFlowEvents>("TaskFlowEvents").As<ITaskFlowEvents>();
    c.AddClass<LevelFlowRules>("LevelFlowRules").As<ILevelFlowRules>();
    c.AddClass<NoAutoCutscenes>("NoAutoCutscenes").As<IAutoCutsceneRunner>();
    c.AddClass<TaskActionRunner>("TaskActionRunner").As<ITaskActionRunner>();
}
