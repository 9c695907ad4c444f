// The presents of the current episode along a bar: those still to earn, and those just earned.
#pragma once
#include "TaskRewardGetter.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/node/template_path.h"

#include <map>

class RewardPackageWidget;
struct ITaskTreeFactory;

class TaskRewardWidget : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    RewardPackageWidget& PackageWidget() const { return *packageWidget_; }

private:
    Ref<RewardPackageWidget> packageWidget_;
};

class TaskRewardsProgressionWidget : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    Node& Area() const { return *area_; }
    TemplatePath rewardPrefab;

private:
    Ref<Node> area_;
};

// Clears each widget once its present has been earned and shown.
class TaskRewardWidgetHandler final : ComponentLifecycleHandler<TaskRewardWidget> {
public:
    TaskRewardWidgetHandler(const IEpisodeModel& episodeModel, ITaskTreeFactory& taskTreeFactory,
                            ICompletedRewardsEvents& completedRewardsEvents,
                            const RewardPackageCompletedChecker& rewardPackageCompletedChecker);

private:
    void InitializeComponent(TaskRewardWidget& widget) override;
    void TeardownComponent(TaskRewardWidget& widget) override { std::erase(widgets_, &widget); }
    void UpdateWidget(TaskRewardWidget& widget) const;
    bool CanShowReward(const TaskRewardWidget& widget) const;

    const IEpisodeModel& episodeModel_;
    ITaskTreeFactory& taskTreeFactory_;
    const RewardPackageCompletedChecker& rewardPackageCompletedChecker_;
    std::vector<TaskRewardWidget*> widgets_;
    std::vector<PresentPackage> lastCompletedRewards_;
    const Connection completedRewardsChanged_;
};

// Creates the widgets along the bars.
class TaskRewardsProgressionWidgetHandler final
    : ComponentLifecycleHandler<TaskRewardsProgressionWidget> {
public:
    TaskRewardsProgressionWidgetHandler(
        const IEpisodeModel& episodeModel, const ITaskRewardGetter& rewardGetter,
        ITaskTreeFactory& taskTreeFactory,
        const CompletedTaskTypesCalculator& completedTaskTypesCalculator,
        ICompletedRewardsEvents& completedRewardsEvents,
        const RewardPackageCompletedChecker& rewardPackageCompletedChecker,
        const ProgressRewardsProvider& progressRewardsProvider);

    // The present's place on the bar: 0 is the left end, 1 the right one.
    float CalculatePercentageForReward(const ITaskTree& taskTree,
                                       const PresentPackage& rewardPackage) const;

private:
    void InitializeComponent(TaskRewardsProgressionWidget& bar) override;
    void TeardownComponent(TaskRewardsProgressionWidget& bar) override;
    void RemoveRewardWidgets(const TaskRewardsProgressionWidget& bar);
    void UpdateWidget(const TaskRewardsProgressionWidget& bar);
    bool CanShowReward(const PresentPackage& rewardPackage, const ITaskTree& taskTree) const;

    const IEpisodeModel& episodeModel_;
    const ITaskRewardGetter& rewardGetter_;
    ITaskTreeFactory& taskTreeFactory_;
    const CompletedTaskTypesCalculator& completedTaskTypesCalculator_;
    const RewardPackageCompletedChecker& rewardPackageCompletedChecker_;
    const ProgressRewardsProvider& progressRewardsProvider_;
    std::vector<TaskRewardsProgressionWidget*> widgets_;
    std::vector<PresentPackage> lastRewardPackages_;
    std::map<const TaskRewardsProgressionWidget*, std::vector<Ref<Node>>> rewardWidgets_;
    const Connection completedRewardsChanged_;
};
