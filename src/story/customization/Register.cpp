#include "NoCustomizables.h"
#include "RarityIcon.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterCustomization(Container& c) {
    c.AddClass<NoCustomizables>("NoCustomizables").As<ICustomizableButtonVisibilityRegistry>();
}

void RegisterRarityClasses() { RegisterComponent<RarityIcon>("RarityIcon"); }
