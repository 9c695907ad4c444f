#include "LevelRewardsSequence.h"

#include "level/end/LevelCompletedViewWithSequences.h"
#include "rewards/effects/IRewardTransactionTarget.h"
#include "ui/views/elements/ElementIds.h"

// Whoever chooses the next level leaves the items where they lie.
LevelRewardsSequence::~LevelRewardsSequence() {
    if (widgetController_) widgetController_->ShowHeldAmounts();
}

Routine LevelRewardsSequence::Start(LevelCompletedViewElements& viewController) {
    ShowPackage(viewController);
    return OpenWithTouch(&viewController);
}

void LevelRewardsSequence::ShowPackage(LevelCompletedViewElements& viewController) {
    widgetController_ = rewardWidgetControllerFactory_.CreateRewardWidgetController(
        lastVisualRewardRegistry_.LastGivenReward());
    lastVisualRewardRegistry_.SetLastGivenReward(nullptr);
    Node& view = viewController.GetView().Root();
    std::vector<Ref<IRewardTransactionTarget>> targets;
    for (auto* const target : view.FindAllBelow<IRewardTransactionTarget>(Search::All))
        targets.emplace_back(target);
    Node* const anchor = viewController.FindPivot(ElementIds::RewardWidget);
    widgetController_->Initialize(anchor ? *anchor : view, std::move(targets));
}

Routine LevelRewardsSequence::OpenWithTouch(LevelCompletedViewElements* viewController) {
    LevelCompletedViewWithSequences& view = viewController->GetView();
    const RewardStateWriter state;
    co_yield view.SetTapToContinueState(true);
    const Connection touched =
        view.ContinueClicked.Connect([&state] { state.value = RewardState::Open; });
    co_yield widgetController_->RunOpenFlow(state);
    co_yield view.SetTapToContinueState(false);
}
