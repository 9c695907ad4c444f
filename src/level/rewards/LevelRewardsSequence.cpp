#include "LevelRewardsSequence.h"

#include "economy/grants/IGameItemAmountGetter.h"
#include "level/end/LevelCompletedViewWithSequences.h"
#include "rewards/effects/IRewardTransactionTarget.h"
#include "rewards/effects/VisualReward.h"
#include "ui/views/elements/ElementIds.h"

// Updates the counters, because the items don't fly there if the player has chosen the next level.
LevelRewardsSequence::~LevelRewardsSequence() {
    if (widgetController_) widgetController_->ShowCurrentAmounts();
}

Routine LevelRewardsSequence::Start(LevelCompletedViewElements& viewController) {
    ShowPackage(viewController);
    return OpenOnTap(&viewController);
}

// Updates the amounts from which the counters start. The level itself has paid since the present
// was granted, and has shown that first.
void LevelRewardsSequence::UpdateStartAmounts(VisualReward& reward) const {
    std::vector<int> starts;
    for (const VisualRewardItem& item : reward.items)
        starts.push_back(ownedAmounts_.TryGetAmount(item.itemAmount.id).value_or(item.endAmount) -
                         lastVisualRewardRegistry_.AmountToShow(item.itemAmount.id));
    for (std::size_t i = 0; i < starts.size(); ++i) {
        VisualRewardItem& item = reward.items[i];
        item.endAmount += starts[i] - item.startAmount;
        item.startAmount = starts[i];
    }
}

void LevelRewardsSequence::ShowPackage(LevelCompletedViewElements& viewController) {
    UpdateStartAmounts(*lastVisualRewardRegistry_.LastGivenReward());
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

Routine LevelRewardsSequence::OpenOnTap(LevelCompletedViewElements* viewController) {
    LevelCompletedViewWithSequences& view = viewController->GetView();
    const RewardStateWriter state;
    const Connection touched =  // works even while the hint appears
        view.ContinueClicked.Connect([&state] { state.value = RewardState::Open; });
    co_yield view.SetTapToContinueState(true);
    co_yield widgetController_->RunOpenFlow(state);
    co_yield view.SetTapToContinueState(false);
}
