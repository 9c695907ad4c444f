#include "ChoiceWidgets.h"
#include "GameBoardAnimators.h"
#include "GameItemRewardInstantiator.h"
#include "InfoViewShowAnimation.h"
#include "LocalizedText.h"
#include "MultiGameObjectToggle.h"
#include "ProgressBars.h"
#include "SimpleTooltipWidget.h"
#include "SpeechBubble.h"
#include "Touchable.h"
#include "TutorialLoopingSkelda.h"
#include "Veil.h"
#include "WidgetBytesTexture.h"
#include "WidgetProgressBar.h"
#include "engine/node/component_classes.h"

void RegisterWidgets() {
    RegisterComponent<ArrowSelectionWidget>("ArrowSelectionWidget");
    RegisterComponent<GameBoardAnimatorPivot>("GameBoardAnimatorPivot");
    RegisterComponent<GameBoardBannerAnimator>("GameBoardBannerAnimator");
    RegisterComponent<GameItemRewardInstantiator>("GameItemRewardInstantiator");
    RegisterComponent<GrayableButton>("GrayableButton");
    RegisterComponent<InfoViewShowAnimation>("InfoViewShowAnimation");
    RegisterComponent<LocalizedText>("LocalizedText");
    RegisterComponent<MultiGameObjectToggle>("MultiGameObjectToggle");
    RegisterComponent<ProgressBarWidget>("ProgressBarWidget");
    RegisterComponent<RadialProgressBar>("RadialProgressBar");
    RegisterComponent<SimpleTooltipWidget>("SimpleTooltipWidget");
    RegisterComponent<SpeechBubble>("SpeechBubble");
    RegisterComponent<Touchable>("Touchable");
    RegisterComponent<TutorialLoopingSkelda>("TutorialLoopingSkelda");
    RegisterComponent<Veil>("Veil");
    RegisterComponent<WidgetBytesTexture>("WidgetBytesTexture");
    RegisterComponent<WidgetProgressBar>("WidgetProgressBar");
}
