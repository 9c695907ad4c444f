#include "CollectionEventSequences.h"

#include "ICollectionEventFlowFactory.h"
#include "foundation/fibers/fiber_helper.h"
#include "level/end/LevelCompletedViewWithSequences.h"
#include "liveops/entrypoints/IVisualReminders.h"
#include "liveops/events/CollectEventReminders.h"
#include "rewards/effects/ILayoutGridRewardFlowsFactory.h"
#include "ui/views/elements/ElementIds.h"

static void ClearNotes(IVisualReminders& visualReminders) {
    visualReminders.ClearReminders<CollectEventResultReminder>();
    visualReminders.ClearReminders<CollectEventRewardReminder>();
}

// ---------------------------------------------------------------- filling the bar
CollectionEventSequenceChunk::CollectionEventSequenceChunk(IVisualReminders& visualReminders,
                                                           ICollectionEventFlowFactory& flowFactory)
    : visualReminders_(visualReminders),
      flowFactory_(flowFactory),
      collectResult_(visualReminders.GetReminder<CollectEventResultReminder>()) {}

CollectionEventSequenceChunk::~CollectionEventSequenceChunk() = default;

bool CollectionEventSequenceChunk::ShowCollectionEvent() const {
    return collectResult_ && collectResult_->result.hasActiveCollectionEvent &&
           !collectResult_->result.progress.empty();
}

std::map<std::string, int> CollectionEventSequenceChunk::GetVisualRewards() {
    std::map<std::string, int> collected;
    if (collectResult_)
        for (const StepProgressData& step : collectResult_->result.progress)
            if (const int more = step.currentCollected - step.collectedBeforeProgress; more > 0)
                collected[step.collectItemType] += more;
    return collected;
}

Routine CollectionEventSequenceChunk::Finish(LevelCompletedViewElements& viewController, bool) {
    if (!ShowCollectionEvent()) return {};
    flow_ = flowFactory_.Create(collectResult_);
    return ShowProgress(&viewController);
}

// If there are rewards, the bar stays until they fly away.
Routine CollectionEventSequenceChunk::ShowProgress(LevelCompletedViewElements* viewController) {
    ICollectionRewardsGrid& view = viewController->GetView();
    std::vector<Routine> filling, all;
    filling.push_back(flow_->AnimateCollectElementToPivot(view));
    filling.push_back(flow_->AnimateProgressAndRewards(view));
    all.push_back(flow_->AnimateProgressBarIn(*viewController, *viewController));
    all.push_back(FiberHelper::RunSerial(std::move(filling)));
    co_yield FiberHelper::RunParallel(std::move(all));
    if (collectResult_->result.rewards.empty())
        co_yield viewController->RunAnimateElementOut(
            std::string(ElementIds::CollectionEventProgressNoRewards));
}

void CollectionEventSequenceChunk::CleanUp() { ClearNotes(visualReminders_); }

// ---------------------------------------------------------------- the event's rewards
bool CollectionEventRewardsSequence::ShouldSequenceRun(const LevelPlayingContext&) {
    const auto note = visualReminders_.GetReminder<CollectEventResultReminder>();
    return note && !note->result.rewards.empty();
}

Routine CollectionEventRewardsSequence::Start(LevelCompletedViewElements&) {
    return FiberHelper::Wait(0.2f);
}

Routine CollectionEventRewardsSequence::Finish(LevelCompletedViewElements& viewController, bool) {
    constexpr float seconds = 0.75f;
    const auto flow = rewardFlowFactory_.CreateFromGridToWidgetsFlow<CollectEventRewardReminder>();
    std::vector<Routine> all;
    all.push_back(flow->AnimateVisualRewards(viewController.GetView(), 0, seconds, true));
    all.push_back(
        viewController.RunAnimateElementOut(std::string(ElementIds::CollectionEventProgress)));
    return FiberHelper::RunParallel(std::move(all));
}

void CollectionEventRewardsSequence::CleanUp() { ClearNotes(visualReminders_); }
