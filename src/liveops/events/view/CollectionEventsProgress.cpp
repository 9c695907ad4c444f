#include "CollectionEventsProgress.h"

#include "economy/items/InventoryKey.h"
#include "economy/visuals/GameItemWidget.h"
#include "foundation/time/clock.h"
#include "rewards/core/RewardPackageWidget.h"
#include "ui/views/widgets/ProgressBars.h"

void CollectionEventsProgress::Members(MemberList& m) {
    m("collectType", collectType_);
    m("rewardPivot", rewardPivot_);
    m("reward", reward_);
    m("progressBar", progressBar_);
}

Node& CollectionEventsProgress::CollectPivot() const { return collectType_->Owner(); }

void CollectionEventsProgress::SetupStep(const StepProgressData& step) const {
    collectType_->SetItem(ItemOfKey(step.collectItemType));
    progressBar_->SetProgress(step.collectedBeforeProgress, step.collectGoal);
    reward_->SetPackage(step.rewards);
}

Routine CollectionEventsProgress::AnimateProgressBar(const StepProgressData& step) const {
    if (step.collectedBeforeProgress == step.currentCollected) return {};
    return progressBar_->AnimateProgressBarValue(step.collectedBeforeProgress,
                                                 step.currentCollected, step.collectGoal);
}

// ---------------------------------------------------------------- on any screen
void CollectionEventsProgressWidget::Inject(const ICollectionEvents& collectionEvents,
                                            CollectionEventsFeatureAssets& assets) {
    collectionEvents_ = &collectionEvents;
    assets_ = &assets;
    UpdateProgress();
}

// Checks once per second, because there is no notification when an event ends.
void CollectionEventsProgressWidget::OnUpdate() {
    timeSinceLastUpdate_ += frameClock.step;
    if (timeSinceLastUpdate_ >= 1 && collectionEvents_) UpdateProgress();
}

static bool LooksTheSame(const std::optional<StepProgressData>& a,
                         const std::optional<StepProgressData>& b) {
    if (!a || !b) return !a && !b;
    return a->collectEventId == b->collectEventId && a->stepIndex == b->stepIndex &&
           a->collectGoal == b->collectGoal && a->currentCollected == b->currentCollected;
}

void CollectionEventsProgressWidget::UpdateProgress() {
    timeSinceLastUpdate_ = 0;
    const auto step = collectionEvents_->GetCurrentStepState();
    pivot_->SetActive(step.has_value());
    if (LooksTheSame(step, shownStep_)) return;
    shownStep_ = step;
    if (!step) return;
    if (!progress_) {
        progress_ = assets_->GetAssetModel().CreateCollectionEventsProgressButton(*pivot_);
        progress_->Owner().SetLayerRecursively(pivot_->layer);
    }
    progress_->SetupStep(*step);
}

void CollectionEventsProgressWidgetLifecycleHandler::InitializeComponent(
    CollectionEventsProgressWidget& widget) {
    widget.Inject(collectionEvents_, assets_);
    connections_[&widget] =
        collectionEvents_.ProgressChanged.Connect([&widget] { widget.UpdateProgress(); });
}
