/*
 * Registers the gallery's component classes, each under a string that equals its class name. The
 * strings are written by hand, so renaming a class doesn't change the name it's registered under.
 * A new sample needs its include and a line here.
 */
#include "AnswersSample.h"
#include "BannerSample.h"
#include "FacesSample.h"
#include "FocusSample.h"
#include "HelpersSample.h"
#include "LanguageSample.h"
#include "ListsSample.h"
#include "MasksSample.h"
#include "StageSample.h"
#include "ToolkitSamples.h"
#include "engine/node/component_classes.h"

void RegisterGalleryClasses() {
    RegisterComponent<AnswersSample>("AnswersSample");
    RegisterComponent<BannerSample>("BannerSample");
    RegisterComponent<FacesSample>("FacesSample");
    RegisterComponent<FocusSample>("FocusSample");
    RegisterComponent<HelpersSample>("HelpersSample");
    RegisterComponent<LanguageSample>("LanguageSample");
    RegisterComponent<ListsSample>("ListsSample");
    RegisterComponent<MasksSample>("MasksSample");
    RegisterComponent<StageSample>("StageSample");
    // These four classes share one header, ToolkitSamples.h, while the samples above have one
    // each.
    RegisterComponent<ToolkitFormSample>("ToolkitFormSample");
    RegisterComponent<ToolkitListSample>("ToolkitListSample");
    RegisterComponent<ToolkitMoreSample>("ToolkitMoreSample");
    RegisterComponent<ToolkitOverlaySample>("ToolkitOverlaySample");
}
