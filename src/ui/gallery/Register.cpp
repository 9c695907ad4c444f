#include "BannerSample.h"
#include "FocusSample.h"
#include "LanguageSample.h"
#include "engine/node/component_classes.h"

void RegisterGalleryClasses() {
    RegisterComponent<BannerSample>("BannerSample");
    RegisterComponent<FocusSample>("FocusSample");
    RegisterComponent<LanguageSample>("LanguageSample");
}
