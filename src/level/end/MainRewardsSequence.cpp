/*
 * Drives the reward rows from their first appearance until they have flown to their counters.
 * Start merges the reminders of paid rewards with what the chunks bring and shows the rows. Finish
 * waits while a chunk holds the rewards back, lets the elements leave, and then runs the flight
 * together with the chunks' own endings. CleanUp drops the reminders. The chunks are judged by the
 * context that ShouldSequenceRun stored, so that call has to come first.
 */
#include "MainRewardsSequence.h"

#include "LevelCompletedRewardReminder.h"
#include "LevelCompletedViewWithSequences.h"
#include "foundation/fibers/fiber_helper.h"
#include "liveops/doublerewards/IMainRewardsMergedRewardsHandler.h"
#include "rewards/effects/ILayoutGridRewardFlowsFactory.h"
#include "ui/views/elements/ElementIds.h"

#include <algorithm>

// Asks each chunk every time whether it takes part, because that can change.
void MainRewardsSequence::ForEachChunk(
    const std::function<void(ILevelCompletedSequenceWithRewards&)>& call) {
    for (const auto& chunk : sequenceChunks_)
        if (chunk->ShouldSequenceRun(context_)) call(*chunk);
}

bool MainRewardsSequence::AreRewardsDelayed() {
    bool isHeldUp = false;
    ForEachChunk([&isHeldUp](const ILevelCompletedSequenceWithRewards& chunk) {
        // One chunk that delays is enough. The answer holds only for this moment, so
        // FlyRewardsToWidgets asks again at each step.
        isHeldUp |= chunk.DelaysRewards();
    });
    return isHeldUp;
}

// ---------------------------------------------------------------- one row for each item
static LevelCompletedRewardData& GetOrAddRow(std::vector<LevelCompletedRewardData>& rows,
                                             const std::string& item, int multiplier) {
    // Rows keep the order in which their items first appeared. The multiplier counts only when a
    // row is created; a later call for the same item leaves it as it is. The returned reference is
    // good only until the next row is added, because the vector may then move its contents.
    const auto found = std::ranges::find(rows, item, &LevelCompletedRewardData::item);
    return found != rows.end() ? *found
                               : rows.emplace_back(LevelCompletedRewardData{item, 0, multiplier});
}

// A multiplier that was rounded to 1 isn't shown, but what it has brought is included.
std::vector<LevelCompletedRewardData> MainRewardsSequence::MergeVisualRewards() {
    // For example, a reminder with multiplier 2, 10 before it and 20 added, plus a chunk with 5 of
    // the same item, give one row with a start amount of 15, an added amount of 25 and multiplier
    // 2.
    std::vector<LevelCompletedRewardData> rows;
    for (const auto& reminder :
         services_.visualReminders.GetReminders<LevelCompletedRewardReminder>()) {
        const int shown = reminder->Multiplier() > 1 ? reminder->Multiplier() : 0;
        LevelCompletedRewardData& row = GetOrAddRow(rows, reminder->ItemId(), shown);
        row.addedAmount += reminder->AddedAmount();
        row.startAmount += reminder->AmountPreMultiplier();
    }
    // Chunk rewards have no multiplier, so both amounts grow equally. This loop comes second so
    // that a reminder's multiplier is already in the row.
    ForEachChunk([&rows](ILevelCompletedSequenceWithRewards& chunk) {
        for (const auto& [item, amount] : chunk.GetVisualRewards()) {
            LevelCompletedRewardData& row = GetOrAddRow(rows, item, 0);
            row.addedAmount += amount;
            row.startAmount += amount;
        }
    });
    // Called after both loops, so the handler gets complete sums.
    services_.mergedRewardsHandler.HandleMergedRewards(rows);
    return rows;
}

// ---------------------------------------------------------------- on the screen
Routine MainRewardsSequence::Start(LevelCompletedViewElements& viewController) {
    LevelCompletedViewWithSequences& view = viewController.GetView();
    viewController.InstantOut(ElementIds::RewardText);
    const auto flow =
        services_.rewardFlowFactory.CreateFromGridToWidgetsFlow<LevelCompletedRewardReminder>();
    flow->SetRewardAmountsToPreRewards(view);
    std::vector<Routine> all;
    all.push_back(viewController.RunAnimateElementIn(std::string(ElementIds::RewardText)));
    all.push_back(view.AddRewardsAndCollectItemsInLayoutGrid(MergeVisualRewards()));
    ForEachChunk([&](ILevelCompletedSequenceWithRewards& chunk) {
        all.push_back(chunk.Start(viewController));
    });
    return FiberHelper::RunParallel(std::move(all));
}

Routine MainRewardsSequence::Finish(LevelCompletedViewElements& viewController,
                                    bool isLastSequence) {
    std::vector<Routine> leaving;
    for (const std::string_view id : {ElementIds::RewardText, ElementIds::CenteredRewardVisuals})
        leaving.push_back(viewController.RunAnimateElementOut(std::string(id)));
    return FlyRewardsToWidgets(std::move(leaving), &viewController, isLastSequence);
}

// A coroutine that outlives the call to Finish, so it owns the list of animations and takes a
// pointer to the view controller, which has to live until the routine ends.
Routine MainRewardsSequence::FlyRewardsToWidgets(std::vector<Routine> leaving,
                                                 LevelCompletedViewElements* viewController,
                                                 bool isLastSequence) {
    while (AreRewardsDelayed()) co_yield NextStep;
    co_yield FiberHelper::RunParallel(std::move(leaving));
    const auto flow =
        services_.rewardFlowFactory.CreateFromGridToWidgetsFlow<LevelCompletedRewardReminder>();
    std::vector<Routine> all;
    all.push_back(flow->AnimateVisualRewards(viewController->GetView(), 0, 0, false));
    ForEachChunk([&](ILevelCompletedSequenceWithRewards& chunk) {
        all.push_back(chunk.Finish(*viewController, isLastSequence));
    });
    co_yield FiberHelper::RunParallel(std::move(all));
}

void MainRewardsSequence::CleanUp() {
    // Without this, the next MergeVisualRewards would count the same rewards again.
    services_.visualReminders.ClearReminders<LevelCompletedRewardReminder>();
    ForEachChunk([](ILevelCompletedSequenceWithRewards& chunk) { chunk.CleanUp(); });
}
