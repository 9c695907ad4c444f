/*
 * Registers the tutorial conditions, the driver for tutorials on views and the console commands
 * with the container. The conditions' services travel in one struct, while the driver is offered
 * as IViewTutorialDriver, the type under which the commands ask for it.
 */
#include "TutorialCommands.h"
#include "TutorialConditions.h"
#include "ViewTutorialDriver.h"
#include "boot/di/Container.h"

void RegisterTutorialConditions(Container& c) {
    using Services = ViewTutorialConditionsServices;
    // The types after Services stand in the order of the struct's fields.
    c.AddClass<Services, TutorialConditionRegistry, IEpisodeModel, IMainProgressionModel,
               IAvailableLevelPlayingContext, ILevelRewardGetter, IInventoryManager,
               ICustomizableButtonVisibilityRegistry, IViewStack, IActiveTaskCollection,
               IMinigameMainProgressionModel>("ViewTutorialConditionsServices")
        .As<Services>();
    c.AddClass<ViewTutorialConditionsSystem, Services>("ViewTutorialConditionsSystem");

    c.AddClass<ViewTutorialDriver, Commands, ITutorials, ITutorialEvents, ITutorialBlockerRegistry,
               ITutorialViewQuery, IViewStack, IUserSettingsGetter<TutorialPersistableState>>(
         "ViewTutorialDriver")
        .As<IViewTutorialDriver>();
    c.AddClass<TutorialCommands, Commands, IViewTutorialDriver, ILevelTutorialDriver>(
        "TutorialCommands");
}
