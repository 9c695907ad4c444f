#include "CopyRectSize.h"
#include "DynamicValuesForLayoutGroup.h"
#include "LocalizedText.h"
#include "SafeArea.h"
#include "Touchable.h"
#include "Veil.h"
#include "WidgetBoundsAligner.h"
#include "WidgetBytesTexture.h"
#include "WidgetProgressBar.h"
#include "engine/node/component_classes.h"

void RegisterWidgets() {
    RegisterComponent<CopyRectSize>("CopyRectSize");
    RegisterComponent<DynamicValuesForLayoutGroup>("DynamicValuesForLayoutGroup");
    RegisterComponent<LocalizedText>("LocalizedText");
    RegisterComponent<SafeArea>("SafeArea");
    RegisterComponent<Touchable>("Touchable");
    RegisterComponent<Veil>("Veil");
    RegisterComponent<WidgetBoundsAligner>("WidgetBoundsAligner");
    RegisterComponent<WidgetBytesTexture>("WidgetBytesTexture");
    RegisterComponent<WidgetProgressBar>("WidgetProgressBar");
}
