#include "AccessoryVisualizer.h"
#include "IAccessories.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterAccessoryClasses() {
    RegisterComponent<AccessoryVisualizer>("AccessoryVisualizer");
    RegisterData<AccessoryDatabase>(AccessoryDatabase::path);
}
