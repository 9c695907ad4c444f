/*
 * Registers both grids and the bounds override as components under their class names.
 */
#include "LayoutGrid.h"
#include "engine/node/component_classes.h"

void RegisterLayoutGridClasses() {
    RegisterComponent<HorizontalLayoutGrid>("HorizontalLayoutGrid");
    RegisterComponent<VerticalLayoutGrid>("VerticalLayoutGrid");
    RegisterComponent<LayoutGridBoundsOverride>("LayoutGridBoundsOverride");
}
