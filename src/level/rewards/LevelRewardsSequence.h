// Shows the present for winning a level. A tap opens it, and its contents fly to the counters.
#pragma once
#include "ILevelRewardsModel.h"
#include "level/end/ILevelCompletedSequence.h"
#include "rewards/core/IRewardWidgetController.h"

struct IGameItemAmountGetter;

class LevelRewardsSequence : public ILevelCompletedSequence {
public:
    LevelRewardsSequence(IRewardWidgetControllerFactory& rewardWidgetControllerFactory,
                         ILastVisualRewardRegistry& lastVisualRewardRegistry,
                         const IGameItemAmountGetter& held)
        : rewardWidgetControllerFactory_(rewardWidgetControllerFactory),
          lastVisualRewardRegistry_(lastVisualRewardRegistry),
          held_(held) {}
    ~LevelRewardsSequence() override;

    bool FinishAutomatically() const override { return false; }
    bool ShouldSequenceRun(const LevelPlayingContext&) override {
        return lastVisualRewardRegistry_.LastGivenReward() != nullptr;
    }
    Routine Start(LevelCompletedViewElements& viewController) override;
    Routine BlockShowingInputOptions(LevelCompletedViewElements&) override { co_return; }
    Routine Finish(LevelCompletedViewElements&, bool) override {
        return widgetController_->RunClaimFlow();
    }
    void CleanUp() override {}

private:
    void CountFromNow(VisualReward& reward) const;
    void ShowPackage(LevelCompletedViewElements& viewController);
    Routine OpenWithTouch(LevelCompletedViewElements* viewController);

    IRewardWidgetControllerFactory& rewardWidgetControllerFactory_;
    ILastVisualRewardRegistry& lastVisualRewardRegistry_;
    const IGameItemAmountGetter& held_;
    std::unique_ptr<IRewardWidgetController> widgetController_;
};
