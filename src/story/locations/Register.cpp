/*
 * Registers the id component and the record of shared places, under the path that their lookup
 * uses.
 */
#include "GameObjectId.h"
#include "Location.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterLocationClasses() {
    RegisterComponent<GameObjectId>("GameObjectId");
    RegisterData<SharedLocations>(SharedLocations::path);
}
