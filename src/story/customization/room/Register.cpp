#include "CustomizableButtonArea.h"
#include "CustomizableButtonPools.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "story/customization/view/CustomizableIcon.h"

void RegisterCustomizationRoom(Container& c) {
    c.AddClass<CustomizableButtonPool>("CustomizableButtonPool").As<ICustomizableButtonPool>();
    c.AddClass<CustomizableButtonAreaHandler, ISpatialPointProjectionAreaHandler,
               ICustomizableButtonPoolRegistry, ICustomizableButtonVisibilityRegistry>(
        "CustomizableButtonAreaHandler");
    c.AddClass<CustomizableButtonController, IFlowStack, IChooseCustomizationFlowFactory,
               ICustomizablesRegistry>("CustomizableButtonController");
}

void RegisterCustomizationRoomClasses() {
    RegisterComponent<CustomizableButton>("CustomizableButton");
    RegisterComponent<CustomizableButtonArea>("CustomizableButtonArea");
}
