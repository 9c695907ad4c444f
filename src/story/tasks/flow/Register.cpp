#include "IPlayCutsceneEvents.h"
#include "ITaskFlowEvents.h"
#include "NoAutoCutscenes.h"
#include "TaskActionRunner.h"
#include "TaskHandlerRegistries.h"
#include "boot/di/Container.h"

void RegisterTaskFlow(Container& c) {
    c.AddClass<ITaskFlowEvents>("TaskFlowEvents").As<ITaskFlowEvents>();
    c.AddClass<IPlayCutsceneEvents>("PlayCutsceneEvents").As<IPlayCutsceneEvents>();
    c.AddClass<NoAutoCutscenes>("NoAutoCutscenes").As<IAutoCutsceneRunner>();
    c.AddClass<TaskActionRunner>("TaskActionRunner").As<ITaskActionRunner>();
    c.AddClass<ChosenTaskCompletedHandlerRegistry>("ChosenTaskCompletedHandlerRegistry")
        .As<IChosenTaskCompletedHandlerRegistry, IChosenTaskCompletedHandler>();
    c.AddClass<TaskButtonHandlerRegistry>("TaskButtonHandlerRegistry")
        .As<ITaskButtonHandlerRegistry, ITaskButtonHandler>();
}
