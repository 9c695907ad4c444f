// Everything behind the presents along an episode's progress bar.
#pragma once
#include "TaskRewardFlow.h"
#include "TaskRewardWidgets.h"

struct TaskRewardsSystem {
    TaskRewardsSystem(IEpisodeModel& episodeModel, IRewardFlowFactory& rewardFlowFactory,
                      IRewardFlowEvents& rewardFlowEvents,
                      IConfigGetter<TaskRewardsConfig>& configGetter,
                      ITaskTreeFactory& taskTreeFactory,
                      IChooseTaskFlowHandlerRegistry& chooseTaskFlowHandlerRegistry,
                      IGameItemsDistributor& gameItemsDistributor,
                      IStoryTaskTypeProvider& storyTaskTypeProvider,
                      IVisualRewardFactory& visualRewardFactory, IViewStack& viewStack,
                      ITaskProgressionCalculator& taskProgressionCalculator,
                      IUserSettings& userSettings)
        : completedTaskTypes_(storyTaskTypeProvider),
          progressRewards_(taskProgressionCalculator),
          taskRewardGetter(configGetter, completedTaskTypes_),
          paidPresents_(taskRewardGetter, episodeModel, taskProgressionCalculator, userSettings),
          completedChecker_(taskRewardGetter, episodeModel, completedTaskTypes_, progressRewards_,
                            paidPresents_),
          recentRewards_(episodeModel, taskRewardGetter, progressRewards_,
                         taskProgressionCalculator),
          services_{episodeModel,         taskRewardGetter,    recentRewards_,
                    gameItemsDistributor, visualRewardFactory, rewardFlowFactory,
                    rewardFlowEvents,     viewStack,           paidPresents_},
          widgets_(episodeModel, taskTreeFactory, events_, completedChecker_),
          bars_(episodeModel, taskRewardGetter, taskTreeFactory, completedTaskTypes_, events_,
                completedChecker_, progressRewards_),
          giver_(services_, completedTaskTypes_, events_, taskProgressionCalculator,
                 chooseTaskFlowHandlerRegistry) {}

private:
    const CompletedTaskTypesCalculator completedTaskTypes_;
    const ProgressRewardsProvider progressRewards_;

public:
    TaskRewardGetter taskRewardGetter;

private:
    const PaidTaskPresents paidPresents_;
    const RewardPackageCompletedChecker completedChecker_;
    const RecentlyCompletedProgressRewards recentRewards_;
    const TaskRewardServices services_;
    ICompletedRewardsEvents events_;
    // Declared before the bars, so that single presents are notified of changes first.
    const TaskRewardWidgetHandler widgets_;
    const TaskRewardsProgressionWidgetHandler bars_;
    GiveTaskRewardsHandler giver_;
};
