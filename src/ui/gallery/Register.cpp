#include "FocusSample.h"
#include "LanguageSample.h"
#include "engine/node/component_classes.h"

void RegisterGalleryClasses() {
    RegisterComponent<FocusSample>("FocusSample");
    RegisterComponent<LanguageSample>("LanguageSample");
}
