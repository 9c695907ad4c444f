#include "CustomizableVariationButton.h"
#include "CustomizationSelectionWidget.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterCustomizationView(Container& c) {
    c.AddClass<CustomizationSelectionWidgetController, ICustomizationModel>(
        "CustomizationSelectionWidgetController");
}

void RegisterCustomizationViewClasses() {
    RegisterComponent<CustomizableVariationButton>("CustomizableVariationButton");
    RegisterComponent<CustomizationSelectionWidget>("CustomizationSelectionWidget");
}
