#include "GameObjectId.h"
#include "ILocationSwitcherEvents.h"
#include "NoLocations.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterLocations(Container& c) {
    c.AddClass<NoLocations>("NoLocations").As<ILocationSwitcher>();
    c.AddClass<ILocationSwitcherEvents>("LocationSwitcherEvents").As<ILocationSwitcherEvents>();
}

void RegisterLocationClasses() { RegisterComponent<GameObjectId>("GameObjectId"); }
