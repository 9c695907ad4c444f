#include "ILocationSwitcherEvents.h"
#include "NoLocations.h"
#include "boot/di/Container.h"

void RegisterLocations(Container& c) {
    c.AddClass<NoLocations>("NoLocations").As<ILocationSwitcher>();
    c.AddClass<ILocationSwitcherEvents>("LocationSwitcherEvents").As<ILocationSwitcherEvents>();
}
