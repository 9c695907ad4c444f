#include "CopyRectSize.h"
#include "DynamicValuesForLayoutGroup.h"
#include "GlyphkitTypeWriterEffect.h"
#include "LocalizedText.h"
#include "MultiColorText.h"
#include "OutlineWidget.h"
#include "ParticlesFader.h"
#include "Touchable.h"
#include "TypeWriterEffect.h"
#include "TypeWriterEffectRunner.h"
#include "UIFadeWidget.h"
#include "UIHorizontalFadeCurveWidget.h"
#include "UVRectMeshEffect.h"
#include "WidgetBoundsAligner.h"
#include "WidgetBytesTexture.h"
#include "WidgetGradient.h"
#include "WidgetProgressBar.h"
#include "engine/node/component_classes.h"

// Under the names that templates give them.
void RegisterViewEffects() {
    RegisterComponent<CopyRectSize>("CopyRectSize");
    RegisterComponent<DynamicValuesForLayoutGroup>("DynamicValuesForLayoutGroup");
    RegisterComponent<GlyphkitTypeWriterEffect>("GlyphkitTypeWriterEffect");
    RegisterComponent<LocalizedText>("LocalizedText");
    RegisterComponent<MultiColorText>("MultiColorText");
    RegisterComponent<OutlineWidget>("OutlineWidget");
    RegisterComponent<ParticlesFader>("ParticlesFader");
    RegisterComponent<Touchable>("Touchable");
    RegisterComponent<TypeWriterEffect>("TypeWriterEffect");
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
