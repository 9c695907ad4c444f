/*
 * Registers the view effects and the components from ui/views/widgets in a single function. Each
 * gets a string equal to its class name, and the strings are what templates refer to. If a class
 * is renamed, its string has to stay the same, or the templates that use it have to change too.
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
#include "ui/views/widgets/CopyRectSize.h"
#include "ui/views/widgets/DynamicValuesForLayoutGroup.h"
#include "ui/views/widgets/LocalizedText.h"
#include "ui/views/widgets/SafeArea.h"
#include "ui/views/widgets/Touchable.h"
#include "ui/views/widgets/WidgetBoundsAligner.h"
#include "ui/views/widgets/WidgetBytesTexture.h"
#include "ui/views/widgets/WidgetProgressBar.h"

// Under the names that templates give them.
void RegisterViewEffects() {
    // Effects and widgets are mixed in one alphabetical list, which makes a missing or repeated
    // name easy to spot.
    RegisterComponent<CopyRectSize>("CopyRectSize");
    RegisterComponent<DynamicValuesForLayoutGroup>("DynamicValuesForLayoutGroup");
    RegisterComponent<GlyphkitTypeWriterEffect>("GlyphkitTypeWriterEffect");
    RegisterComponent<LocalizedText>("LocalizedText");
    RegisterComponent<MultiColorText>("MultiColorText");
    RegisterComponent<OutlineWidget>("OutlineWidget");
    RegisterComponent<ParticlesFader>("ParticlesFader");
    RegisterComponent<SafeArea>("SafeArea");
    RegisterComponent<Touchable>("Touchable");
    RegisterComponent<TypeWriterEffect>("TypeWriterEffect");
    // The runner finds its effect through ITypeWriterEffect, so it works with
    // GlyphkitTypeWriterEffect as well as TypeWriterEffect. It throws if its node has no such
    // effect, so a template with a runner must put one on the same node.
    RegisterComponent<TypeWriterEffectRunner>("TypeWriterEffectRunner");
    RegisterComponent<UIFadeWidget>("UIFadeWidget");
    RegisterComponent<UIHorizontalFadeCurveWidget>("UIHorizontalFadeCurveWidget");
    RegisterComponent<UVRectMeshEffect>("UVRectMeshEffect");
    RegisterComponent<WidgetBoundsAligner>("WidgetBoundsAligner");
    RegisterComponent<WidgetBytesTexture>("WidgetBytesTexture");
    RegisterComponent<WidgetGradientHorizontal>("WidgetGradientHorizontal");
    RegisterComponent<WidgetGradientVertical>("WidgetGradientVertical");
    RegisterComponent<WidgetProgressBar>("WidgetProgressBar");
}
