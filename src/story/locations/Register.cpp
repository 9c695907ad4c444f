#include "GameObjectId.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterLocationClasses() { RegisterComponent<GameObjectId>("GameObjectId"); }
