/*
 * Registers the font and label components in one call, each under a name spelled like its class; a
 * new component needs its own line here.
 */
#include "LabelText.h"
#include "UIBitmapFont.h"
#include "UIDynamicFont.h"
#include "UILabelWrapper.h"
#include "engine/node/component_classes.h"

void RegisterToolkitLabelClasses() {
    RegisterComponent<UIDynamicFont>("UIDynamicFont");
    RegisterComponent<UIBitmapFont>("UIBitmapFont");
    RegisterComponent<UIFontStyle>("UIFontStyle");
    RegisterComponent<UILabel>("UILabel");
    RegisterComponent<UILabelWrapper>("UILabelWrapper");
    RegisterComponent<LabelText>("LabelText");
}
