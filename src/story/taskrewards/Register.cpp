#include "TaskProgressionRewardWidget.h"
#include "TaskProgressionRewards.h"
#include "TaskRewardCommands.h"
#include "TaskRewardView.h"
#include "TaskRewardsSystem.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"
#include "rewards/core/RewardPackageWidget.h"

void RegisterTaskRewards(Container& c) {
    using Config = TaskRewardsConfig;
    AddSection<Config>(c, "TaskRewards");
    constexpr auto name = "TaskRewardsSystemBuilder";
    c.Add<TaskRewardsSystem, IEpisodeModel, IRewardFlowFactory, IRewardFlowEvents,
          IConfigGetter<Config>, ITaskTreeFactory, IChooseTaskFlowHandlerRegistry,
          IGameItemsDistributor, IStoryTaskTypeProvider, IVisualRewardFactory, IViewStack,
          ITaskProgressionCalculator, IUserSettings>(name);
    c.Provides(name, &TaskRewardsSystem::taskRewardGetter).As<ITaskRewardGetter>();
    c.AddClass<TaskRewardCommands, Commands, IEpisodeModel, ITaskTreeFactory, ITaskRewardGetter,
               ITaskProgressionRewards, ITaskProgressionCalculator, IStoryTaskTypeProvider>(
        "TaskRewardCommands");
}

void RegisterTaskProgressionRewards(Container& c) {
    using Config = TaskProgressionRewardsConfig;
    AddSection<Config>(c, "TaskProgressionRewards");
    c.AddClass<TaskProgressionRewards, IConfigGetter<Config>, IBoosterModel, IMainProgressionModel,
               IFirstTaskEvaluator, IEpisodeModel>("TaskProgressionRewardsSystemComposer")
        .As<ITaskProgressionRewards>();
    c.AddClass<TaskProgressionRewardsGiver, ITaskProgressionRewards, IGameItemsDistributor,
               IChosenTaskCompletedHandlerRegistry>("TaskProgressionRewardsGiver");
    c.AddClass<TaskButtonHandler, ITaskProgressionRewards, IRewardFlowFactory, IVisualRewardFactory,
               ITaskButtonHandlerRegistry>("TaskProgressionRewardsButtons");
}

void RegisterTaskRewardClasses() {
    RegisterComponent<TaskProgressionRewardWidget>("TaskProgressionRewardWidget");
    RegisterComponent<TaskRewardView>("TaskRewardView");
    RegisterComponent<TaskRewardWidget>("TaskRewardWidget");
    RegisterComponent<TaskRewardsProgressionWidget>("TaskRewardsProgressionWidget");
}
