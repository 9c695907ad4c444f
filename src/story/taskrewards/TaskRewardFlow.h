// When the list of tasks opens, grants the presents that the last completed tasks have earned, and
// then shows them: each one leaves its bar and opens, and its items fly to their counters.
#pragma once
#include "TaskRewardGetter.h"
#include "engine/node/object.h"
#include "foundation/flows/flow.h"
#include "foundation/values/vector.h"
#include "story/tasks/flow/IChooseTaskExtensions.h"

class TaskRewardView;
struct IGameItemsDistributor;
struct IRewardFlowEvents;
struct IRewardFlowFactory;
struct IViewStack;
struct IVisualRewardFactory;
struct VisualReward;

struct TaskRewardServices {
    const IEpisodeModel& episodeModel;
    const ITaskRewardGetter& taskRewardGetter;
    const RecentlyCompletedProgressRewards& recentlyCompletedProgressRewards;
    IGameItemsDistributor& gameItemsDistributor;
    IVisualRewardFactory& visualRewardFactory;
    IRewardFlowFactory& rewardFlowFactory;
    IRewardFlowEvents& rewardFlowEvents;
    IViewStack& viewStack;
    const PaidTaskPresents& paidPresents;
};

// Shows one present.
class AnimateTaskRewardFlow final : public IFlow {
public:
    AnimateTaskRewardFlow(const TaskRewardServices& services, std::shared_ptr<VisualReward> reward)
        : services_(services), reward_(std::move(reward)) {}
    Routine Run() override;

private:
    Routine OpenReward(Ref<TaskRewardView> view);
    // Takes the present off the list of tasks and returns where it was. Empty if it isn't there.
    std::optional<Vector3> TryFindTarget() const;

    const TaskRewardServices& services_;
    const std::shared_ptr<VisualReward> reward_;
};

// Grants and shows all presents that are due when the list opens.
class TaskRewardFlow final : public IFlow, public std::enable_shared_from_this<TaskRewardFlow> {
public:
    TaskRewardFlow(const TaskRewardServices& services,
                   std::shared_ptr<IChooseTaskFlowContext> chooseTaskFlowContext,
                   std::vector<StoryTaskType> completedLocations, TaskProgress lastProgress)
        : services_(services),
          chooseTaskFlowContext_(std::move(chooseTaskFlowContext)),
          completedLocations_(std::move(completedLocations)),
          lastProgress_(lastProgress) {}

    void GiveRewards();  // the player owns all of them when this returns
    Routine Run() override;

private:
    std::vector<PresentPackage> IterateRewardsToGiveFromStoryTaskTypes() const;
    void HoldCounters() const;
    void UpdateCountersOfOtherViews(const VisualReward& reward) const;
    void ReleaseCounters() const;

    const TaskRewardServices& services_;
    const std::shared_ptr<IChooseTaskFlowContext> chooseTaskFlowContext_;
    const std::vector<StoryTaskType> completedLocations_;
    const TaskProgress lastProgress_;
    std::vector<std::shared_ptr<VisualReward>> rewards_;
};

class GiveTaskRewardsHandler final : public IChooseTaskFlowHandler {
public:
    GiveTaskRewardsHandler(const TaskRewardServices& services,
                           const CompletedTaskTypesCalculator& completedTaskTypesCalculator,
                           ICompletedRewardsEvents& completedRewardsEvents,
                           const ITaskProgressionCalculator& taskProgressionCalculator,
                           IChooseTaskFlowHandlerRegistry& registry);

    void Initialize(IChooseTaskFlowContext& context) override;
    Routine FlowStarted(std::shared_ptr<IChooseTaskFlowContext> context) override;

private:
    Routine ShowRewards(std::shared_ptr<TaskRewardFlow> flow) const;

    const TaskRewardServices& services_;
    const CompletedTaskTypesCalculator& completedTaskTypesCalculator_;
    ICompletedRewardsEvents& completedRewardsEvents_;
    const ITaskProgressionCalculator& taskProgressionCalculator_;
    TaskProgress lastProgress_;  // before the last completed tasks, which the list clears soon
};
