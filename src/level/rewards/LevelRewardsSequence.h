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
          ownedAmounts_(held) {}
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
    void UpdateStartAmounts(VisualReward& reward) const;
    void ShowPackage(LevelCompletedViewElements& viewController);
    Routine OpenOnTap(LevelCompletedViewElements* viewController);

    IRewardWidgetControllerFactory& rewardWidgetControllerFactory_;
    ILastVisualRewardRegistry& lastVisualRewardRegistry_;
    const IGameItemAmountGetter& ownedAmounts_;
    std::unique_ptr<IRewardWidgetController> widgetController_;
};
