// Shows all rewards for a win in rows, and then lets them fly to their counters. Features can add
// chunks with more rewards and animations.
#pragma once
#include "ILevelCompletedSequence.h"
#include "LevelCompletedRewardData.h"
#include "level/session/LevelPlayingContext.h"

#include <functional>

struct ILayoutGridRewardFlowsFactory;
struct IMainRewardsMergedRewardsHandler;
struct IVisualReminders;

struct MainRewardsServices {
    IVisualReminders& visualReminders;
    ILayoutGridRewardFlowsFactory& rewardFlowFactory;
    IMainRewardsMergedRewardsHandler& mergedRewardsHandler;
};

class MainRewardsSequence : public ILevelCompletedSequence {
public:
    using Chunks = std::vector<std::unique_ptr<ILevelCompletedSequenceWithRewards>>;
    MainRewardsSequence(const MainRewardsServices& services, Chunks sequenceChunks)
        : services_(services), sequenceChunks_(std::move(sequenceChunks)) {}

    bool FinishAutomatically() const override { return false; }
    bool ShouldSequenceRun(const LevelPlayingContext& context) override {
        context_ = context;
        return true;
    }
    Routine Start(LevelCompletedViewElements& viewController) override;
    Routine BlockShowingInputOptions(LevelCompletedViewElements&) override { co_return; }
    Routine Finish(LevelCompletedViewElements& viewController, bool isLastSequence) override;
    void CleanUp() override;

    // Returns one row for each item. Items that only chunks bring come last.
    std::vector<LevelCompletedRewardData> MergeVisualRewards();

private:
    void ForEachChunk(const std::function<void(ILevelCompletedSequenceWithRewards&)>& call);
    bool AreRewardsDelayed();
    Routine FlyRewardsToWidgets(std::vector<Routine> leaving,
                                LevelCompletedViewElements* viewController, bool isLastSequence);

    const MainRewardsServices services_;
    Chunks sequenceChunks_;
    LevelPlayingContext context_;
};
