#include "LevelFlowRules.h"
#include "NoTasks.h"
#include "boot/di/Container.h"

void RegisterTasks(Container& c) {
    c.AddClass<NoTasks>("NoTasks").As<ILevelFlowTaskInitializer, ILevelFlowActiveTasksCounter>();
    c.AddClass<LevelFlowRules>("LevelFlowRules").As<ILevelFlowRules>();
}
