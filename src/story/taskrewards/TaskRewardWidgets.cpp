#include "TaskRewardWidgets.h"

#include "engine/assets/asset_loader.h"
#include "engine/node/rectangle.h"
#include "foundation/collections/contains.h"
#include "rewards/core/RewardPackageWidget.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/tasks/model/TaskTree.h"

#include <stdexcept>

void TaskRewardWidget::Members(MemberList& m) { m("packageWidget", packageWidget_); }

void TaskRewardsProgressionWidget::Members(MemberList& m) {
    m("area", area_, "Must be as long as the bar");
    m("rewardPrefab", rewardPrefab);
}

namespace {
Node& CreateRewardWidget(const TaskRewardsProgressionWidget& bar, const PresentPackage& package,
                         float percentage) {
    auto& widget = Assets::Create<TaskRewardWidget>(bar.rewardPrefab, bar.Area());
    Node& node = widget.Owner();
    node.SetLayerRecursively(bar.Area().layer);
    Placement place = node.GetRectangle().GetPlacement();
    place.anchorLow.x = place.anchorHigh.x = percentage;
    node.GetRectangle().Write(place);
    widget.PackageWidget().SetPackage(package);
    return node;
}
}  // namespace

// ---------------------------------------------------------------- single presents
TaskRewardWidgetHandler::TaskRewardWidgetHandler(
    const IEpisodeModel& episodeModel, ITaskTreeFactory& taskTreeFactory,
    ICompletedRewardsEvents& completedRewardsEvents,
    const RewardPackageCompletedChecker& rewardPackageCompletedChecker)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      episodeModel_(episodeModel),
      taskTreeFactory_(taskTreeFactory),
      rewardPackageCompletedChecker_(rewardPackageCompletedChecker),
      completedRewardsChanged_(completedRewardsEvents.CompletedRewardsChanged.Connect(
          [this](const std::vector<PresentPackage>& packages) {
              lastCompletedRewards_ = packages;
              for (TaskRewardWidget* const widget : widgets_) UpdateWidget(*widget);
          })) {}

void TaskRewardWidgetHandler::InitializeComponent(TaskRewardWidget& widget) {
    UpdateWidget(widget);
    widgets_.push_back(&widget);
}

void TaskRewardWidgetHandler::UpdateWidget(TaskRewardWidget& widget) const {
    if (!CanShowReward(widget)) widget.PackageWidget().SetPackage(nullptr);
}

bool TaskRewardWidgetHandler::CanShowReward(const TaskRewardWidget& widget) const {
    const PresentPackage& package = widget.PackageWidget().Package();
    if (!package || Contains(lastCompletedRewards_, package)) return package != nullptr;
    const auto tree = CurrentTaskTree(episodeModel_, taskTreeFactory_);
    return tree && !rewardPackageCompletedChecker_.IsCompleted(package, *tree, true);
}

// ---------------------------------------------------------------- along a bar
TaskRewardsProgressionWidgetHandler::TaskRewardsProgressionWidgetHandler(
    const IEpisodeModel& episodeModel, const ITaskRewardGetter& rewardGetter,
    ITaskTreeFactory& taskTreeFactory,
    const CompletedTaskTypesCalculator& completedTaskTypesCalculator,
    ICompletedRewardsEvents& completedRewardsEvents,
    const RewardPackageCompletedChecker& rewardPackageCompletedChecker,
    const ProgressRewardsProvider& progressRewardsProvider)
    : ComponentLifecycleHandler(InitializationTiming::EnableDisable),
      episodeModel_(episodeModel),
      rewardGetter_(rewardGetter),
      taskTreeFactory_(taskTreeFactory),
      completedTaskTypesCalculator_(completedTaskTypesCalculator),
      rewardPackageCompletedChecker_(rewardPackageCompletedChecker),
      progressRewardsProvider_(progressRewardsProvider),
      completedRewardsChanged_(completedRewardsEvents.CompletedRewardsChanged.Connect(
          [this](const std::vector<PresentPackage>& packages) {
              lastRewardPackages_ = packages;
              for (const TaskRewardsProgressionWidget* const bar : widgets_) UpdateWidget(*bar);
          })) {}

void TaskRewardsProgressionWidgetHandler::InitializeComponent(TaskRewardsProgressionWidget& bar) {
    UpdateWidget(bar);
    widgets_.push_back(&bar);
}

void TaskRewardsProgressionWidgetHandler::TeardownComponent(TaskRewardsProgressionWidget& bar) {
    std::erase(widgets_, &bar);
    RemoveRewardWidgets(bar);
}

void TaskRewardsProgressionWidgetHandler::RemoveRewardWidgets(
    const TaskRewardsProgressionWidget& bar) {
    for (const Ref<Node>& widget : rewardWidgets_[&bar])
        if (widget) widget->Destroy();
    rewardWidgets_.erase(&bar);
}

void TaskRewardsProgressionWidgetHandler::UpdateWidget(const TaskRewardsProgressionWidget& bar) {
    RemoveRewardWidgets(bar);
    const auto tree = CurrentTaskTree(episodeModel_, taskTreeFactory_);
    if (!tree) return;
    for (const PresentPackage& package :
         rewardGetter_.IterateAllKindOfRewards(episodeModel_.GetCurrentEpisodeId(), *tree))
        if (CanShowReward(package, *tree))
            rewardWidgets_[&bar].emplace_back(
                CreateRewardWidget(bar, package, CalculatePercentageForReward(*tree, package)));
}

bool TaskRewardsProgressionWidgetHandler::CanShowReward(const PresentPackage& rewardPackage,
                                                        const ITaskTree& taskTree) const {
    return Contains(lastRewardPackages_, rewardPackage) ||
           !rewardPackageCompletedChecker_.IsCompleted(rewardPackage, taskTree, true);
}

float TaskRewardsProgressionWidgetHandler::CalculatePercentageForReward(
    const ITaskTree& taskTree, const PresentPackage& rewardPackage) const {
    const std::string& episodeId = episodeModel_.GetCurrentEpisodeId();
    if (const auto type =
            rewardGetter_.TryGetStoryTaskTypeFromRewardPackage(episodeId, taskTree, rewardPackage))
        return completedTaskTypesCalculator_.CalculatePercentageForReward(taskTree, *type);
    if (const auto rewards = rewardGetter_.TryGetProgressRewardsFromRewardPackage(
            episodeId, taskTree, rewardPackage))
        return progressRewardsProvider_.GetAdjustedProgress(*rewards, taskTree).NormalizedValue();
    throw std::logic_error("Unknown source for RewardPackage");
}
