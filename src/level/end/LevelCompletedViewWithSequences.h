// The view after a win, as seen by its sequences.
#pragma once
#include "LevelCompletedRewardData.h"
#include "foundation/events/event.h"
#include "level/session/LevelEndAction.h"
#include "liveops/ads/rewarded/view/IRewardedAdsView.h"
#include "liveops/events/ICollectionRewardsGrid.h"
#include "mainflow/IViewWithLayoutGrids.h"
#include "ui/views/elements/ViewWithElements.h"

class LevelCompletedViewWithSequences : public ViewWithElements,
                                        public ICollectionRewardsGrid,
                                        public IViewWithLayoutGrids,
                                        public IRewardedAdsView {
public:
    Event<> ContinueClicked;
    Event<LevelEndAction> LevelEndActionReturnedFromInput;
    Event<const std::vector<LevelCompletedRewardData>&> RewardsAdded;

    Node& GetNode() override { return Owner(); }
    std::vector<IRewardWidget*> FindRewardWidgets() override {
        return Owner().FindAllBelow<IRewardWidget>(Search::All);
    }

    // Shows these rewards, and then their multipliers.
    virtual Routine AddRewardsAndCollectItemsInLayoutGrid(
        std::vector<LevelCompletedRewardData> rewardAmounts) = 0;
    virtual Routine SetTapToContinueState(bool active) = 0;
    virtual Routine SetTapToGoHomeState(bool active) = 0;
    // Shows that a video has multiplied a reward once more. Doesn't grant anything.
    virtual void UpdateVisualAdsReward(const std::string& itemType, int multiplier) = 0;
    virtual void HandleSequenceProgress() = 0;  // the player goes on, so animations end at once
};
