/*
 * Registers both widgets under the names by which they can be created.
 */
#include "CharacterWidget.h"
#include "CutsceneWidget.h"
#include "engine/node/component_classes.h"

void RegisterStoryWidgetClasses() {
    RegisterComponent<CharacterWidget>("CharacterWidget");
    RegisterComponent<CutsceneWidget>("CutsceneWidget");
}
