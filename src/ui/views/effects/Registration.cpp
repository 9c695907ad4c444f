#include "LocalizedText.h"
#include "WidgetProgressBar.h"
#include "engine/node/component_classes.h"

// Under the names that templates give them.
void RegisterViewEffects() {
    RegisterComponent<LocalizedText>("LocalizedText");
    RegisterComponent<WidgetProgressBar>("WidgetProgressBar");
}
