/*
 * Registers the effect components one by one, each under a string equal to its class name. The
 * string is written separately, so renaming a class doesn't change the registered name.
 */
#include "GlyphkitTypeWriterEffect.h"
#include "MultiColorText.h"
#include "OutlineWidget.h"
#include "ParticlesFader.h"
#include "TypeWriterEffect.h"
#include "TypeWriterEffectRunner.h"
#include "UIFadeWidget.h"
#include "UIHorizontalFadeCurveWidget.h"
#include "UVRectMeshEffect.h"
#include "WidgetGradient.h"
#include "engine/node/component_classes.h"

// A new effect component needs its include above and a line here. IMGUIUtility isn't in the list,
// because its Instance() adds it from code.
void RegisterViewEffects() {
    RegisterComponent<GlyphkitTypeWriterEffect>("GlyphkitTypeWriterEffect");
    RegisterComponent<MultiColorText>("MultiColorText");
    RegisterComponent<OutlineWidget>("OutlineWidget");
    RegisterComponent<ParticlesFader>("ParticlesFader");
    RegisterComponent<TypeWriterEffect>("TypeWriterEffect");
    RegisterComponent<TypeWriterEffectRunner>("TypeWriterEffectRunner");
    RegisterComponent<UIFadeWidget>("UIFadeWidget");
    RegisterComponent<UIHorizontalFadeCurveWidget>("UIHorizontalFadeCurveWidget");
    RegisterComponent<UVRectMeshEffect>("UVRectMeshEffect");
    // The two gradients are separate classes, so each direction has a name of its own.
    RegisterComponent<WidgetGradientHorizontal>("WidgetGradientHorizontal");
    RegisterComponent<WidgetGradientVertical>("WidgetGradientVertical");
}
