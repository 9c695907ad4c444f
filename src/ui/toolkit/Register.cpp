/*
 * Makes KorvaneUIButton known to the engine under its own name.
 */
#include "UIEvent.h"
#include "engine/node/component_classes.h"

void RegisterToolkitClasses() { RegisterComponent<KorvaneUIButton>("KorvaneUIButton"); }
