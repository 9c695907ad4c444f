#include "BootContentLoader.h"
#include "BootResultEvent.h"
#include "DefaultCommands.h"
#include "ReflectionCommands.h"
#include "analytics/events/EventClasses.h"
#include "boot/di/Container.h"

void RegisterStart(Container& c) {
    c.AddClass<BootContentLoader, IMainFlowFactory, IFlowStack, IFullScreenManager, IViewStack,
               IViewPresentation, IBootFlowFactory, ISystemContentLoader, IEpisodeSwitcher,
               IAppUpdateFlowFactory, IBackgroundTaskControl, ILiveVersionManager, RebootEvents,
               IPlayerConsentsPresenter, IApplicationLifeCycleEvents>("BootStrappingSystem")
        .As<BootContentLoader>();
    c.AddClass<DefaultCommandHandlers, Commands, IInventoryManager, IUnlimitedItemsService>(
        "DefaultCommandHandlers");
    c.AddClass<ReflectionCommands, Commands, ICameraFade, IRandom>("RuntimeConsoleSystemBuilder");
}

void RegisterStartClasses() { EventClasses::All().Add<BootResultEvent>(); }
