/*
 * Makes the classes of this folder known by name, in two separate steps. One function adds the
 * controllers and the area handler to a container, together with the interfaces they are tied to.
 * The other registers the component classes and needs no container.
 */
#include "ChoiceListWidgets.h"
#include "ChooseCustomizationView.h"
#include "CustomizableAttentionWidget.h"
#include "CustomizableConnectionButtons.h"
#include "CustomizableIcon.h"
#include "CustomizableTabGroup.h"
#include "CustomizableVariationButton.h"
#include "CustomizationSelectionWidget.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterCustomizationView(Container& c) {
    // The interface after the class matches its constructor, which takes an ICustomizationModel&.
    // If the constructor gets another parameter, this list has to follow.
    c.AddClass<CustomizationSelectionWidgetController, ICustomizationModel>(
        "CustomizationSelectionWidgetController");
    c.AddClass<CustomizableIconController, ITaskIconDatabase, ICustomizableVisualizerRegistry,
               IActiveTaskCollection, ICustomizablesRegistry>("CustomizableIconController");
    c.AddClass<CustomizableConnectionButtonAreaHandler, ISpatialPointProjectionAreaHandler>(
        "CustomizableConnectionButtonAreaHandler");
}

// CustomizationSelectionWidget, for example, has no constructor parameters and so can't be given a
// service. What needs the model sits in its controller, which is added to the container above.
void RegisterCustomizationViewClasses() {
    RegisterComponent<ChooseCustomizationView>("ChooseCustomizationView");
    RegisterComponent<CustomizableAttentionWidget>("CustomizableAttentionWidget");
    RegisterComponent<CustomizableConnectionButton>("CustomizableConnectionButton");
    RegisterComponent<CustomizableConnectionButtonArea>("CustomizableConnectionButtonArea");
    RegisterComponent<CustomizableIcon>("CustomizableIcon");
    RegisterComponent<CustomizableTabButton>("CustomizableTabButton");
    RegisterComponent<CustomizableTabGroup>("CustomizableTabGroup");
    RegisterComponent<CustomizableVariationButton>("CustomizableVariationButton");
    RegisterComponent<CustomizableVariationGroup>("CustomizableVariationGroup");
    RegisterComponent<CustomizationSelectionWidget>("CustomizationSelectionWidget");
    RegisterComponent<GridCellSizeAdjuster>("GridCellSizeAdjuster");
    RegisterComponent<HorizontalScrollBarArrows>("HorizontalScrollBarArrows");
    RegisterComponent<ScrollBarArrows>("ScrollBarArrows");
    RegisterComponent<SizeConstrainer>("SizeConstrainer");
}
