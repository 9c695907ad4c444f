#include "ShowCollectedItemsFlow.h"

#include "CollectionEventsProgress.h"
#include "liveops/entrypoints/IVisualReminders.h"
#include "liveops/events/ICollectionRewardsGrid.h"
#include "rewards/effects/LandingSound.h"
#include "rewards/effects/LayoutGridCellAnimations.h"
#include "rewards/effects/RewardMoveEffects.h"
#include "rewards/effects/RewardsFromGridToWidgetsFlow.h"
#include "ui/views/elements/ElementIds.h"
#include "ui/views/elements/IViewElements.h"

ShowCollectedItemsFlow::ShowCollectedItemsFlow(CollectionEventsFeatureAssets& assets,
                                               IVisualReminders& visualReminders, Result result)
    : visualReminders_(visualReminders),
      result_(std::move(result)),
      rewardEffects_(Templates::Current().GetData<RewardEffectsDatabase>(
          LayoutGridRewardFlowsFactory::effectsPath)) {
    if (assets.AreAssetsAvailable())
        stepProgress_ = assets.GetAssetModel().CreateCollectionEventsProgress();
}

ShowCollectedItemsFlow::~ShowCollectedItemsFlow() {
    if (stepProgress_ && !isShown_) stepProgress_->Owner().Destroy();
}

// Without rewards, attaches the bar to an element that leaves the screen earlier.
Routine ShowCollectedItemsFlow::AnimateProgressBarIn(IViewElementsAnimator& animator,
                                                     IViewElementsAttacher& attacher) {
    if (!stepProgress_) return {};
    isShown_ = true;
    stepProgress_->SetupStep(result_->result.progress.front());
    const std::string_view id = result_->result.rewards.empty()
                                    ? ElementIds::CollectionEventProgressNoRewards
                                    : ElementIds::CollectionEventProgress;
    attacher.AttachToElement(id, stepProgress_->Owner());
    return animator.RunAnimateElementIn(std::string(id));
}

// ---------------------------------------------------------------- filling the bar
Routine ShowCollectedItemsFlow::AnimateCollectElementToPivot(ICollectionRewardsGrid& rewardGrid) {
    if (!stepProgress_) return {};
    return Collect(&rewardGrid, result_->result.progress.front().collectItemType);
}

Routine ShowCollectedItemsFlow::Collect(ICollectionRewardsGrid* rewardGrid, std::string item) {
    ILayoutGrid& grid = rewardGrid->GridWithCollectedPieces();
    const LayoutGridCell* const cell = grid.FindCellInfoFromId(item);
    if (!cell) co_return;
    const Ref<Node> element = cell->element;
    std::vector<std::shared_ptr<ILayoutGridCellAnimation>> flight{
        std::make_shared<IconFromGridAnimation>(
            GridFlight{stepProgress_->CollectPivot(), item, rewardEffects_})};
    co_yield grid.RemoveAndWaitForAnimations(element, std::move(flight));
    if (element) element->Destroy();
}

// ---------------------------------------------------------------- rewards from the bar
Routine ShowCollectedItemsFlow::AnimateProgressAndRewards(ICollectionRewardsGrid& rewardGrid) {
    return stepProgress_ ? AnimateSteps(&rewardGrid) : Routine();
}

Routine ShowCollectedItemsFlow::AnimateSteps(ICollectionRewardsGrid* rewardGrid) {
    const CollectResult& result = result_->result;
    for (std::size_t i = 0; i < result.progress.size() && stepProgress_; ++i) {
        if (Routine fills = stepProgress_->AnimateProgressBar(result.progress[i]))
            co_yield std::move(fills);
        if (!stepProgress_) co_return;
        if (i + 1 < result.progress.size()) stepProgress_->SetupStep(result.progress[i + 1]);
        if (result.progress[i].Completed())
            co_yield AnimateStepRewards(rewardGrid, result.rewards[i]);
    }
}

Routine ShowCollectedItemsFlow::AnimateStepRewards(ICollectionRewardsGrid* rewardGrid,
                                                   std::shared_ptr<const RewardData> step) {
    constexpr float seconds = 0.75f;
    PlayLandingEffects(stepProgress_->RewardPivot());
    for (const auto& reward : visualReminders_.GetReminders<CollectEventRewardReminder>()) {
        if (reward->rewardData != step || !stepProgress_) continue;
        co_yield rewardGrid->AnimateRewardToGrid(
            reward,
            std::make_shared<IconToGridAnimation>(GridFlight{.other = stepProgress_->RewardPivot(),
                                                             .collectionItemId = reward->ItemId(),
                                                             .rewardEffects = rewardEffects_,
                                                             .reverseCurveDirection = true,
                                                             .overrideDuration = seconds}));
    }
}
