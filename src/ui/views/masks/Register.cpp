/*
 * Registers the widget controller in the container, and the shaders and component classes under
 * their names.
 */
#include "MaskOverlayWidget.h"
#include "MaskedVeil.h"
#include "TutorialHighlightElement.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterMasks(Container& c) {
    c.AddClass<MaskOverlayWidgetController>("MaskOverlayWidgetController");
}

void RegisterMasksClasses() {
    // Comes first because each MaskedVeil creates a material that names one of these shaders.
    MaskOverlayResources::AddShaders();
    RegisterComponent<MaskedVeil>("MaskedVeil");
    RegisterComponent<MaskOverlayWidget>("MaskOverlayWidget");
    RegisterComponent<MaskOverlayZenthraWidget>("MaskOverlayZenthraWidget");
    RegisterComponent<TutorialHighlightElement>("TutorialHighlightElement");
    RegisterComponent<TutorialHighlightLayerSetter>("TutorialHighlightLayerSetter");
}
