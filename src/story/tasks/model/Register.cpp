/*
 * Tells the container how to build the task services and which interfaces they stand for.
 * RegisterTaskTrees covers the saved state and the tree system, and RegisterTaskModels adds the
 * calculators, the collection and the listeners that work on top of them. The types after the
 * class in AddClass follow the order of its constructor's parameters, so a change to one has to be
 * made in the other.
 */
#include "ActiveTaskCollection.h"
#include "FirstTaskEvaluator.h"
#include "TaskCommands.h"
#include "TaskCosts.h"
#include "TaskEndOfContent.h"
#include "TaskProgressionCalculator.h"
#include "TaskTreeSystem.h"
#include "persistence/settings/SettingsSections.h"

struct IEpisodeCurrencyGetter;
struct IEpisodeModel;
struct IEpisodeProgressionModel;
struct IEpisodeTierGetter;
struct IEpisodeTierTaskCostGetter;
struct ITaskProgressBarController;

void RegisterTaskTrees(Container& c) {
    AddSettings<TaskTreePersistableState>(c, "tasktree", Table::Private);
    // Shared by the calls below, so that the events, the factory and the lookup of completed tasks
    // all come from the same TaskTreeSystem.
    constexpr auto name = "TaskTreeSystemBuilder";
    c.Add<TaskTreeSystem, IUserSettings>(name);
    c.Provides(name, &TaskTreeSystem::taskEvents);
    c.Provides(name, &TaskTreeSystem::factory).As<ITaskTreeFactory>();
    c.Provides(name, &TaskTreeSystem::completedTasks).As<ICompletedTasks>();
}

// Listeners are notified of a completed task in the order in which they were created, so each one
// depends on the services that must be up to date before it.
void RegisterTaskModels(Container& c) {
    c.AddClass<TaskProgressionCalculator>("TaskProgressionCalculator")
        .As<ITaskProgressionCalculator>();
    c.AddClass<StoryTaskTypeProvider>("StoryTaskTypeProvider").As<IStoryTaskTypeProvider>();
    // One object stands behind both interfaces. Providers added through the registry are the ones
    // that IsEndOfContent asks; two separate objects would not share that list.
    c.AddClass<TaskEndOfContentProviderRegistry>("TaskEndOfContentProviderRegistry")
        .As<ITaskEndOfContentProviderRegistry, ITaskEndOfContentProvider>();
    // The interface is registered as its own class. It has an event but no pure virtual methods,
    // so it can be created directly.
    c.AddClass<ITaskEndOfContentEvents>("TaskEndOfContentEvents").As<ITaskEndOfContentEvents>();
    c.AddClass<FirstTaskEvaluator, IEpisodeModel, ITaskTreeFactory, IEpisodeProgressionModel>(
         "FirstTaskEvaluator")
        .As<IFirstTaskEvaluator>();
    c.AddClass<TaskCostCalculator, IEpisodeCurrencyGetter, IEpisodeTierTaskCostGetter,
               IEpisodeTierGetter>("TaskCostCalculator")
        .As<ITaskCostCalculator>();
    // Builds on ITaskCostCalculator, so totals are made of the same prices that single tasks show.
    c.AddClass<TaskTreeCostCalculator, ITaskCostCalculator, IEpisodeCurrencyGetter>(
         "TaskTreeCostCalculator")
        .As<ITaskTreeCostCalculator>();
    c.AddClass<ActiveTaskCollection, ITaskEndOfContentProvider, IFirstTaskEvaluator,
               ITaskCostCalculator, IEpisodeModel>("ActiveTaskCollection")
        .As<IActiveTaskCollection>();
    // The progress bar controller is listed for the order alone: it must be created, and so
    // notified of a completed task, before the collection is refilled.
    c.AddClass<ActiveTaskCollectionController, IActiveTaskCollection, IEpisodeModel, ITaskEvents,
               ITaskTreeFactory, ITaskProgressBarController>("ActiveTaskCollectionController");
    // Has no interface, since it works through its subscription and offers no methods to call.
    c.AddClass<TaskPricesRefresher, IConfigurationRepository, IEpisodeEvents,
               IActiveTaskCollection>("TaskPricesRefresher");
    c.AddClass<TaskCommands, Commands, IEpisodeModel, ITaskTreeFactory, ITaskProgressionCalculator,
               ITaskCostCalculator, IFirstTaskEvaluator>("TaskCommands");
}
