#include "AnswersSample.h"
#include "BannerSample.h"
#include "FocusSample.h"
#include "LanguageSample.h"
#include "ListsSample.h"
#include "engine/node/component_classes.h"

void RegisterGalleryClasses() {
    RegisterComponent<AnswersSample>("AnswersSample");
    RegisterComponent<BannerSample>("BannerSample");
    RegisterComponent<FocusSample>("FocusSample");
    RegisterComponent<LanguageSample>("LanguageSample");
    RegisterComponent<ListsSample>("ListsSample");
}
