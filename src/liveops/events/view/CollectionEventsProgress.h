// Shows the progress in a step: the piece to collect, the bar, and the reward at its end.
#pragma once
#include "CollectionEventsAssets.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "liveops/events/ICollectionEvents.h"

#include <map>

class GameItemWidget;
class ProgressBarWidget;
class RewardPackageWidget;

class CollectionEventsProgress : public Component {
public:
    void Members(MemberList& m) override;

    Node& CollectPivot() const;
    Node& RewardPivot() const { return *rewardPivot_; }  // exists even if the step pays nothing
    void SetupStep(const StepProgressData& step) const;
    Routine AnimateProgressBar(const StepProgressData& step) const;

private:
    Ref<GameItemWidget> collectType_;
    Ref<Node> rewardPivot_;
    Ref<RewardPackageWidget> reward_;
    Ref<ProgressBarWidget> progressBar_;
};

// Shows the current step of the event on any screen.
class CollectionEventsProgressWidget : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override { m("pivot", pivot_); }
    void OnUpdate() override;
    void Inject(const ICollectionEvents& collectionEvents, CollectionEventsFeatureAssets& assets);
    void UpdateProgress();

private:
    Ref<Node> pivot_;  // hidden while there is no step to fill
    const ICollectionEvents* collectionEvents_ = nullptr;
    CollectionEventsFeatureAssets* assets_ = nullptr;
    Ref<CollectionEventsProgress> progress_;
    std::optional<StepProgressData> shownStep_;
    float timeSinceLastUpdate_ = 0;
};

class CollectionEventsProgressWidgetLifecycleHandler
    : public ComponentLifecycleHandler<CollectionEventsProgressWidget> {
public:
    CollectionEventsProgressWidgetLifecycleHandler(ICollectionEvents& collectionEvents,
                                                   CollectionEventsFeatureAssets& assets)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          collectionEvents_(collectionEvents),
          assets_(assets) {}

private:
    void InitializeComponent(CollectionEventsProgressWidget& widget) override;
    void TeardownComponent(CollectionEventsProgressWidget& widget) override {
        connections_.erase(&widget);
    }

    ICollectionEvents& collectionEvents_;
    CollectionEventsFeatureAssets& assets_;
    std::map<const CollectionEventsProgressWidget*, Connection> connections_;
};
