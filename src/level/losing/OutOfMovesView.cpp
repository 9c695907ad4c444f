#include "OutOfMovesView.h"

#include "ContinueOffers.h"
#include "board/play/IVisualGameboardFacade.h"
#include "board/view/goals/VisualGoalSlot.h"
#include "economy/refill/IQuickRefill.h"
#include "economy/visuals/ISpendItemAnimationFlowFactory.h"
#include "engine/assets/asset_loader.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "foundation/flows/run_flow.h"
#include "foundation/text/format.h"
#include "level/metrics/ILevelMetricsReader.h"
#include "level/session/IContinueFlow.h"
#include "liveops/ads/rewarded/view/AttachAdsWidget.h"
#include "story/widgets/CutsceneWidget.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/GameItemRewardInstantiator.h"

void OutOfMovesView::Members(MemberList& m) {
    m("costLabel", costLabel_);
    m("movesLabel", movesLabel_);
    m("iconMovesLabel", iconMovesLabel_);
    m("costIcon", costIcon_);
    m("layout", layout_);
    m("goalSlot", goalSlot_);
    m("consequencesLabel", consequencesLabel_);
    m("consequencesContainer", consequencesContainer_);
    m("rewards", rewards_);
    m("rewardedAdsPivot", rewardedAdsPivot_, "The place for a button that starts a video");
    m("defaultContinueContent", defaultContinueContent_);
    m("quickRefillWidget", quickRefillWidget_);
    panels_.Members(m);
}

void OutOfMovesView::Actions(ActionList& a) {
    a("ClickedContinue", [this] { ContinueClicked.Raise(); });
    a("ClickedGoHome", [this] {
        if (!ignoreQuit_) GoHomeClicked.Raise();
        Continue.Raise();
    });
}

// Each number of moves has its own sentence, so that every language can use the right plural. If
// LevelPlaying/OutOfMovesView.json doesn't have the sentence for a number in the configuration,
// players always see it in English.
void OutOfMovesView::Initialize(const IContinueCostProvider& costProvider,
                                const ILevelMetricsReader& metricsReader,
                                IVisualGameboardFacade& visualGameboard,
                                ISpendItemAnimationFlowFactory& animationFlowFactory) {
    const std::string moves = std::to_string(costProvider.NumberOfMovesToAdd());
    const std::string sentence = "Add " + moves + " moves to keep playing";
    movesLabel_->Set(L::Get(sentence));
    iconMovesLabel_->Set("+" + moves);
    costLabel_->Set(std::to_string(costProvider.Cost()));
    animationFlowFactory_ = &animationFlowFactory;
    AddMissingGoals(metricsReader, visualGameboard);
}

void OutOfMovesView::AddMissingGoals(const ILevelMetricsReader& metricsReader,
                                     IVisualGameboardFacade& visualGameboard) {
    for (IGoalData* const goal : metricsReader.GetGoalsLeft()) {
        VisualGoalPiece* const icon = visualGameboard.CreateVisualGoalPiece(goal->IconId());
        if (!icon) continue;
        icon->Initialize(goal->Colors());
        auto& slot = Assets::Create<VisualGoalSlot>(goalSlot_, *layout_);
        slot.Owner().SetLayerRecursively(layout_->layer);
        slot.Initialize(*goal, *icon);
        slot.UpdateGoalAmount(0, false);
    }
}

void OutOfMovesView::SetupRewards(const IContinueCostProvider& costProvider) {
    rewards_->InstantiateRewards(costProvider.Rewards());
}

void OutOfMovesView::HideQuickRefillWidget() {
    if (quickRefillWidget_) quickRefillWidget_->Hide();
    for (const Ref<Node>& content : defaultContinueContent_) content->SetActive(true);
}

bool OutOfMovesView::TryShowQuickRefillWidget() {
    if (!quickRefillWidget_ || !quickRefillWidget_->TryShow()) return false;
    for (const Ref<Node>& content : defaultContinueContent_) content->SetActive(false);
    movesLabel_->Set(L::Get("Take some help and keep playing"));
    return true;
}

Routine OutOfMovesView::AnimateContinue(const IContinueCostProvider& costProvider) {
    return RunFlow(animationFlowFactory_->Create({.targetTransform = costIcon_->Owner(),
                                                  .targetView = *this,
                                                  .cost = costProvider.Cost(),
                                                  .currencyId = costProvider.CostCurrency()}));
}

void OutOfMovesView::AddConsequence(std::unique_ptr<Node> consequence) {
    if (consequencesLabel_) consequencesLabel_->Set(L::Get("If you leave now, you lose:"));
    consequencesContainer_->AddConsequence(std::move(consequence));
}

void OutOfMovesView::PositionAdsWidget(IRewardedAdsWidget& widget) {
    AttachAdsWidget(*rewardedAdsPivot_, widget);
}

// ---------------------------------------------------------------- the character
void OutOfMovesFailCharacter::Members(MemberList& m) {
    m("cutsceneWidget", cutsceneWidget_);
    m("continueBought", continueBought_);
}

void OutOfMovesFailCharacter::OnContinue(OutOfMovesView&, ContinueLevelAction continueLevelAction) {
    if (continueLevelAction == ContinueLevelAction::Quit)
        cutsceneWidget_->Owner().SetActive(false);
    else if (continueLevelAction == ContinueLevelAction::Continue)
        cutsceneWidget_->SetCutsceneAsset(continueBought_);
}
