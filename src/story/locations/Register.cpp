#include "GameObjectId.h"
#include "NoLocations.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterLocations(Container& c) {
    c.AddClass<NoLocations>("NoLocations").As<ILocationSwitcher>();
}

void RegisterLocationClasses() { RegisterComponent<GameObjectId>("GameObjectId"); }
