#include "AutoCutsceneRunner.h"
#include "IPlayCutsceneEvents.h"
#include "ITaskFlowEvents.h"
#include "NoTaskScenes.h"
#include "TaskActionRunner.h"
#include "TaskHandlerRegistries.h"
#include "boot/di/Container.h"

void RegisterTaskFlow(Container& c) {
    c.AddClass<ITaskFlowEvents>("TaskFlowEvents").As<ITaskFlowEvents>();
    c.AddClass<IPlayCutsceneEvents>("PlayCutsceneEvents").As<IPlayCutsceneEvents>();
    c.AddClass<AutoCutsceneRunner, IEpisodeModel, IPlayCutsceneEvents, ITaskTreeFactory,
               IViewFocusAnimatorController, IMainFlowEvents>("AutoCutsceneRunner")
        .As<IAutoCutsceneRunner, AutoCutsceneRunner>();
    c.AddClass<NoTaskScenes, IPlayCutsceneEvents>("NoTaskScenes").As<IPlayCutsceneFlowFactory>();
    c.AddClass<AutoCutscenesHookup, AutoCutsceneRunner, IPlayCutsceneFlowFactory>(
        "AutoCutscenesHookup");
    c.AddClass<TaskActionRunner>("TaskActionRunner").As<ITaskActionRunner>();
    c.AddClass<ChosenTaskCompletedHandlerRegistry>("ChosenTaskCompletedHandlerRegistry")
        .As<IChosenTaskCompletedHandlerRegistry, IChosenTaskCompletedHandler>();
    c.AddClass<TaskButtonHandlerRegistry>("TaskButtonHandlerRegistry")
        .As<ITaskButtonHandlerRegistry, ITaskButtonHandler>();
}
