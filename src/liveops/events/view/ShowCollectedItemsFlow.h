#pragma once
#include "CollectionEventsAssets.h"
#include "ICollectionEventFlowFactory.h"
#include "liveops/events/CollectEventReminders.h"

struct IRewardEffectsDatabase;
struct IVisualReminders;

class ShowCollectedItemsFlow : public IShowCollectedItemsFlow {
public:
    using Result = std::shared_ptr<const CollectEventResultReminder>;

    ShowCollectedItemsFlow(CollectionEventsFeatureAssets& assets, IVisualReminders& visualReminders,
                           Result result);
    // Destroys the bar if it was never shown, because no view owns it then.
    ~ShowCollectedItemsFlow() override;

    Routine AnimateProgressBarIn(IViewElementsAnimator& animator,
                                 IViewElementsAttacher& attacher) override;
    Routine AnimateCollectElementToPivot(ICollectionRewardsGrid& rewardGrid) override;
    Routine AnimateProgressAndRewards(ICollectionRewardsGrid& rewardGrid) override;

private:
    Routine Collect(ICollectionRewardsGrid* rewardGrid, std::string item);
    Routine AnimateSteps(ICollectionRewardsGrid* rewardGrid);
    Routine AnimateStepRewards(ICollectionRewardsGrid* rewardGrid,
                               std::shared_ptr<const RewardData> step);

    IVisualReminders& visualReminders_;
    const Result result_;
    const IRewardEffectsDatabase& rewardEffects_;
    Ref<CollectionEventsProgress> stepProgress_;
    bool isShown_ = false;
};

class CollectionEventFlowFactory : public ICollectionEventFlowFactory {
public:
    CollectionEventFlowFactory(CollectionEventsFeatureAssets& assets,
                               IVisualReminders& visualReminders)
        : assets_(assets), visualReminders_(visualReminders) {}
    std::unique_ptr<IShowCollectedItemsFlow> Create(
        std::shared_ptr<const CollectEventResultReminder> result) override {
        return std::make_unique<ShowCollectedItemsFlow>(assets_, visualReminders_,
                                                        std::move(result));
    }

private:
    CollectionEventsFeatureAssets& assets_;
    IVisualReminders& visualReminders_;
};
