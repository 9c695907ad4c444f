#include "ChoiceWidgets.h"
#include "CopyRectSize.h"
#include "DynamicValuesForLayoutGroup.h"
#include "GameBoardAnimators.h"
#include "GameItemRewardInstantiator.h"
#include "InfoViewShowAnimation.h"
#include "LocalizedText.h"
#include "MultiGameObjectToggle.h"
#include "ProgressBars.h"
#include "SafeArea.h"
#include "ScrollWidgets.h"
#include "SimpleTooltipWidget.h"
#include "SpeechBubble.h"
#include "SynchronisedChildScaler.h"
#include "Touchable.h"
#include "TutorialLoopingSkelda.h"
#include "Veil.h"
#include "WidgetBoundsAligner.h"
#include "WidgetBytesTexture.h"
#include "WidgetProgressBar.h"
#include "engine/node/component_classes.h"

void RegisterWidgets() {
    RegisterComponent<ArrowSelectionWidget>("ArrowSelectionWidget");
    RegisterComponent<CopyRectSize>("CopyRectSize");
    RegisterComponent<DynamicValuesForLayoutGroup>("DynamicValuesForLayoutGroup");
    RegisterComponent<GameBoardAnimatorPivot>("GameBoardAnimatorPivot");
    RegisterComponent<GameBoardBannerAnimator>("GameBoardBannerAnimator");
    RegisterComponent<GameItemRewardInstantiator>("GameItemRewardInstantiator");
    RegisterComponent<GrayableButton>("GrayableButton");
    RegisterComponent<InfoViewShowAnimation>("InfoViewShowAnimation");
    RegisterComponent<LimitScroll>("LimitScroll");
    RegisterComponent<LocalizedText>("LocalizedText");
    RegisterComponent<MultiGameObjectToggle>("MultiGameObjectToggle");
    RegisterComponent<ProgressBarWidget>("ProgressBarWidget");
    RegisterComponent<RadialProgressBar>("RadialProgressBar");
    RegisterComponent<SafeArea>("SafeArea");
    RegisterComponent<ScrollParallax>("ScrollParallax");
    RegisterComponent<SimpleTooltipWidget>("SimpleTooltipWidget");
    RegisterComponent<SpeechBubble>("SpeechBubble");
    RegisterComponent<SynchronisedChildScaler>("SynchronisedChildScaler");
    RegisterComponent<Touchable>("Touchable");
    RegisterComponent<TutorialLoopingSkelda>("TutorialLoopingSkelda");
    RegisterComponent<Veil>("Veil");
    RegisterComponent<VerticalLayoutStickyElement>("VerticalLayoutStickyElement");
    RegisterComponent<WidgetBoundsAligner>("WidgetBoundsAligner");
    RegisterComponent<WidgetBytesTexture>("WidgetBytesTexture");
    RegisterComponent<WidgetProgressBar>("WidgetProgressBar");
}
