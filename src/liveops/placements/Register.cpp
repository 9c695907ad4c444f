#include "PlacementRunnableRegistry.h"
#include "boot/di/Container.h"

void RegisterPlacements(Container& c) {
    c.AddClass<PlacementRunnableRegistry, Commands, IViewPresentation>("PlacementRunnableRegistry")
        .As<IPlacementRunnableRegistry>();
}
