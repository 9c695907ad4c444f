#include "ChooseTaskView.h"
#include "TaskButton.h"
#include "TaskIconDatabase.h"
#include "TaskProgressBar.h"
#include "TaskViews.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterTaskViews(Container& c) {
    c.Add<TaskIconDatabaseSystem>("TaskIconDatabase");
    c.Gives("TaskIconDatabase", &TaskIconDatabaseSystem::database).As<ITaskIconDatabase>();
    c.AddClass<TaskProgressBarController, ITaskTreeFactory, ITaskEvents, IEpisodeModel,
               ITaskProgressionCalculator>("TaskProgressBarController")
        .As<ITaskProgressBarController>();
    c.AddClass<TaskButtonController, ITaskFlowInitializer, ITaskEndOfContentEvents,
               IActiveTaskCollection>("TaskButtonController");
}

void RegisterTaskViewClasses() {
    RegisterComponent<TaskButton>("TaskButton");
    RegisterComponent<TaskProgressBar>("TaskProgressBar");
    RegisterComponent<ChooseTaskButton>("ChooseTaskButton");
    RegisterComponent<LastCompletedTaskButton>("LastCompletedTaskButton");
    RegisterComponent<ChooseTaskView>("ChooseTaskView");
    RegisterComponent<NotEnoughCurrencyView>("NotEnoughCurrencyView");
    RegisterComponent<PlayCutsceneView>("PlayCutsceneView");
    RegisterData<TaskIconDatabase>(TaskIconDatabase::path);
}
