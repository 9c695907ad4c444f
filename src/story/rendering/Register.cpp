/*
 * Registers TextureWidget as a component under its own name.
 */
#include "TextureWidget.h"
#include "engine/node/component_classes.h"

void RegisterTextureWidgetClasses() { RegisterComponent<TextureWidget>("TextureWidget"); }
