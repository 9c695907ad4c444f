#include "ChooseTaskView.h"
#include "NewTaskAnimator.h"
#include "NewTaskCollection.h"
#include "PlayButtonHighlight.h"
#include "TaskButton.h"
#include "TaskCardFactoryRegistry.h"
#include "TaskCountWidgets.h"
#include "TaskIconDatabase.h"
#include "TaskProgressBar.h"
#include "TaskViews.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterTaskViews(Container& c) {
    c.Add<TaskIconDatabaseSystem>("TaskIconDatabase");
    c.Provides("TaskIconDatabase", &TaskIconDatabaseSystem::database).As<ITaskIconDatabase>();
    c.AddClass<TaskProgressBarController, ITaskTreeFactory, ITaskEvents, IEpisodeModel,
               ITaskProgressionCalculator>("TaskProgressBarController")
        .As<ITaskProgressBarController>();
    c.AddClass<TaskButtonController, ITaskFlowInitializer, ITaskEndOfContentEvents,
               IActiveTaskCollection, IAffordableTaskCountWidgetProvider>("TaskButtonController");
}

void RegisterNewTasks(Container& c) {
    c.AddClass<NewTaskCollection>("NewTaskCollection").As<INewTaskCollection>();
    c.AddClass<NewTaskCollectionController, INewTaskCollection, IPlayCutsceneEvents>(
        "NewTaskCollectionController");
    c.AddClass<TaskCardFactoryRegistry>("TaskCardFactoryRegistry")
        .As<ITaskCardFactoryRegistry, ITaskCardFactory>();
    c.AddClass<NewTaskAnimatorHandler, INewTaskCollection, ITaskIconDatabase, ITaskCardFactory>(
        "NewTaskAnimatorHandler");
}

void RegisterTaskCounters(Container& c) {
    c.AddClass<ActiveTaskCountWidgetController, IActiveTaskCollection>(
        "ActiveTaskCountWidgetController");
    c.AddClass<AffordableTaskCountWidgetProviderFactory>("AffordableTaskCountWidgetProviderFactory")
        .As<IAffordableTaskCountWidgetProviderFactory, IAffordableTaskCountWidgetProvider>();
    c.AddClass<AffordableTaskCountWidgetLifecycleHandler, IActiveTaskCollection, IInventoryService,
               IAffordableTaskCountWidgetProvider, IEpisodeCurrencyGetter>(
        "AffordableTaskCountWidgetLifecycleHandler");
    c.AddClass<PlayButtonHighlightController, IChooseTaskEvents, IViewStack>(
        "PlayButtonHighlightController");
}

void RegisterTaskViewClasses() {
    RegisterComponent<TaskButton>("TaskButton");
    RegisterComponent<TaskButtonAnimator>("TaskButtonAnimator");
    RegisterComponent<NewTaskAnimator>("NewTaskAnimator");
    RegisterComponent<NewTaskCard>("NewTaskCard");
    RegisterComponent<ActiveTaskCountWidget>("ActiveTaskCountWidget");
    RegisterComponent<AffordableTaskCountWidget>("AffordableTaskCountWidget");
    RegisterComponent<PlayButtonHighlight>("PlayButtonHighlight");
    RegisterComponent<PlayButtonHighlightEffect>("PlayButtonHighlightEffect");
    RegisterComponent<TaskProgressBar>("TaskProgressBar");
    RegisterComponent<ChooseTaskButton>("ChooseTaskButton");
    RegisterComponent<LastCompletedTaskButton>("LastCompletedTaskButton");
    RegisterComponent<ChooseTaskView>("ChooseTaskView");
    RegisterComponent<NotEnoughCurrencyView>("NotEnoughCurrencyView");
    RegisterComponent<PlayCutsceneView>("PlayCutsceneView");
    RegisterData<TaskIconDatabase>(TaskIconDatabase::path);
}
