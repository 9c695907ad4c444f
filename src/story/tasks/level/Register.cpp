/*
 * Tells the container how to build the classes that connect levels with tasks and story currency,
 * and registers the button component. The types listed after each class are its constructor's
 * parameters in the same order, so a change to a constructor must be repeated here.
 */
#include "AutoOpenTaskView.h"
#include "LevelFlowRules.h"
#include "LevelFlowTasks.h"
#include "StoryCurrency.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"

void RegisterLevelTasks(Container& c) {
    c.AddClass<LevelFlowRules>("LevelFlowRules").As<ILevelFlowRules>();
    c.AddClass<LevelFlowTaskInfoProvider, ITaskFlowInitializer, IActiveTaskCollection,
               IInventoryService, IEpisodeCurrencyGetter, ITaskActionRunner, ITutorialPersistence>(
         "LevelFlowTaskInfoProvider")
        .As<ILevelFlowTaskInitializer, ILevelFlowActiveTasksCounter>();

    using Config = AutoOpenTaskViewConfig;
    AddSection<Config>(c, "AutoOpenTaskView");
    // Has no interface here, because it makes itself available through the placement registry in
    // its constructor.
    c.AddClass<AutoOpenTaskViewPlacement, IConfigGetter<Config>, ITaskFlowFactory, IEpisodeModel,
               ITaskTreeFactory, ILevelInfoFetcher, IFlowStack, IPlacementRunnableRegistry>(
        "AutoOpenTaskViewSystem");
}

void RegisterStoryCurrency(Container& c) {
    c.AddClass<TotalStoryCurrencyCostCalculator, IEpisodeTaskTreeIterator, ITaskTreeCostCalculator,
               IEpisodeProgressionModel>("TotalStoryCurrencyCostCalculator")
        .As<ITotalStoryCurrencyCostCalculator>();
    c.AddClass<EnoughStoryCurrencyReader, IInventoryService, ITotalStoryCurrencyCostCalculator,
               IEpisodeDatabaseManager>("EnoughStoryCurrencyReader")
        .As<IEnoughStoryCurrencyReader>();
    // Offers no interface either: it does its work through the events that its constructor
    // connects to.
    c.AddClass<StoryCurrencyWatcher, IInventoryService, IEpisodeModel, IEnoughStoryCurrencyReader,
               IAvailableLevelPlayingContext>("StoryCurrencyWatcher");
}

void RegisterLevelTaskClasses() {
    // A component gets its services through its Inject methods, so none are listed.
    RegisterComponent<LevelFlowGoToTasksButton>("LevelFlowGoToTasksButton");
}
