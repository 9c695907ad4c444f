#include "CopyRectSize.h"
#include "DynamicValuesForLayoutGroup.h"
#include "RawImageAspectRatioFitter.h"
#include "SafeArea.h"
#include "ScrollWidgets.h"
#include "SynchronisedChildScaler.h"
#include "WidgetBoundsAligner.h"
#include "engine/node/component_classes.h"

void RegisterLayoutWidgets() {
    RegisterComponent<CopyRectSize>("CopyRectSize");
    RegisterComponent<DynamicValuesForLayoutGroup>("DynamicValuesForLayoutGroup");
    RegisterComponent<LimitScroll>("LimitScroll");
    RegisterComponent<RawImageAspectRatioFitter>("RawImageAspectRatioFitter");
    RegisterComponent<SafeArea>("SafeArea");
    RegisterComponent<ScrollParallax>("ScrollParallax");
    RegisterComponent<SynchronisedChildScaler>("SynchronisedChildScaler");
    RegisterComponent<VerticalLayoutStickyElement>("VerticalLayoutStickyElement");
    RegisterComponent<WidgetBoundsAligner>("WidgetBoundsAligner");
}
