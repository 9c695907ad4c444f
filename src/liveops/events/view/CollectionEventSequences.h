// After a level is won, these sequences show what the player has earned in the collection event:
// first the pieces, next to the rewards of the level, then what the event pays. This order is in
// LevelCompletedSequences.cpp, which lists the classes by name: a renamed class would come last.
#pragma once
#include "level/end/ILevelCompletedSequence.h"

struct CollectEventResultReminder;
struct ICollectionEventFlowFactory;
struct ILayoutGridRewardFlowsFactory;
struct IShowCollectedItemsFlow;
struct IVisualReminders;

class CollectionEventSequenceChunk : public ILevelCompletedSequenceWithRewards {
public:
    CollectionEventSequenceChunk(IVisualReminders& visualReminders,
                                 ICollectionEventFlowFactory& flowFactory);
    ~CollectionEventSequenceChunk() override;

    bool FinishAutomatically() const override { return false; }
    bool ShouldSequenceRun(const LevelPlayingContext&) override { return true; }
    std::map<std::string, int> GetVisualRewards() override;
    Routine Start(LevelCompletedViewElements&) override { co_return; }
    Routine BlockShowingInputOptions(LevelCompletedViewElements&) override { co_return; }
    Routine Finish(LevelCompletedViewElements& viewController, bool isLastSequence) override;
    void CleanUp() override;

private:
    bool ShowCollectionEvent() const;
    Routine ShowProgress(LevelCompletedViewElements* viewController);

    IVisualReminders& visualReminders_;
    ICollectionEventFlowFactory& flowFactory_;
    const std::shared_ptr<const CollectEventResultReminder> collectResult_;  // or null
    std::unique_ptr<IShowCollectedItemsFlow> flow_;
};

class CollectionEventRewardsSequence : public ILevelCompletedSequence {
public:
    CollectionEventRewardsSequence(IVisualReminders& visualReminders,
                                   ILayoutGridRewardFlowsFactory& rewardFlowFactory)
        : visualReminders_(visualReminders), rewardFlowFactory_(rewardFlowFactory) {}

    bool FinishAutomatically() const override { return false; }
    bool ShouldSequenceRun(const LevelPlayingContext& context) override;
    Routine Start(LevelCompletedViewElements& viewController) override;
    Routine BlockShowingInputOptions(LevelCompletedViewElements&) override { co_return; }
    Routine Finish(LevelCompletedViewElements& viewController, bool isLastSequence) override;
    void CleanUp() override;

private:
    IVisualReminders& visualReminders_;
    ILayoutGridRewardFlowsFactory& rewardFlowFactory_;
};
