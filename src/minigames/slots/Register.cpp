#include "LastCompletedIndexModel.h"
#include "MinigameFlowStarter.h"
#include "MinigameMainProgressionModel.h"
#include "MinigameMainProgressionReward.h"
#include "MinigamesMainProgressionConsoleCommands.h"
#include "PlayMainProgressionMinigameFlow.h"
#include "PlayMinigameAction.h"
#include "boot/configuration/ConfigurationSections.h"
#include "persistence/settings/SettingsSections.h"
#include "story/actions/ActionRegistration.h"

void RegisterMinigameSlots(Container& c) {
    using State = MinigameMainProgressionPersistableState;
    AddSettings<State>(c, "mmp", Table::Private);
    c.AddClass<LastCompletedIndexModel, IUserSettings, IUserSettingsGetter<State>>(
         "LastCompletedIndexModel")
        .As<ILastCompletedIndexModel>();

    using Config = MinigamesMainProgressionConfig;
    AddSection<Config>(c, "MinigamesMainProgression");
    c.AddClass<MinigameSlotServices, IMinigamesRegistry, IConfigGetter<Config>,
               ILastCompletedIndexModel, IMinigamePreloader, IMainProgressionModel,
               IMinigamesModel>("MinigameSlotServices")
        .As<MinigameSlotServices>();
    c.AddClass<MinigameMainProgressionModel, MinigameSlotServices, IBackgroundTaskRunner,
               IApplicationLifeCycleEvents>("MinigameMainProgressionModel")
        .As<IMinigameMainProgressionModel>();
    c.AddClass<MinigamesMainProgressionConsoleCommands, Commands, IMinigameMainProgressionModel,
               IMinigamesRegistry>("MinigamesMainProgressionConsoleCommands");

    c.AddClass<RewardResolver>("MinigameRewardResolver").As<IRewardResolver>();
    c.AddClass<MinigameRewardServices, IVisualRewardFactory, IGameItemsDistributor,
               IRewardFlowFactory>("MinigameRewardServices")
        .As<MinigameRewardServices>();
    c.AddClass<MinigameMainProgressionRewardFlowFactory, MinigameRewardServices>(
         "MinigameMainProgressionRewardFlowFactory")
        .As<IMinigameMainProgressionRewardFlowFactory>();
    using Services = PlayMainProgressionMinigameServices;
    c.AddClass<Services, ILumoraMinigamesFlowsFactory, ILastCompletedIndexModel, IViewStack,
               IFullScreenManager, IMinigamesMainProgressionAssetModel, ITransitionController,
               IMinigameMainProgressionRewardFlowFactory, IRewardResolver, IMinigameAnalytics,
               IMainProgressionModel, IMinigamesModel>("PlayMainProgressionMinigameServices")
        .As<Services>();
    c.AddClass<PlayMainProgressionMinigameFlowFactory, Services>(
         "PlayMainProgressionMinigameFlowFactory")
        .As<IPlayMainProgressionMinigameFlowFactory>();
    c.AddClass<MinigameFlowStarter, IMainProgressionModel, IMinigameMainProgressionModel,
               IFlowStack, IPlayMainProgressionMinigameFlowFactory,
               IExternalLevelFlowStarterRegistry>("MinigamesMainProgressionSystem")
        .As<MinigameFlowStarter>();
    c.AddClass<MinigameHomeRedirect, ILevelSessionEvents, ILevelEndActionOverride,
               IMainProgressionModel, IMinigameMainProgressionModel>("MinigameHomeRedirect");
}

void RegisterMinigameSlotsClasses() {
    AddSceneAction<PlayMinigameActionLogic, IPlayMainProgressionMinigameFlowFactory,
                   IMinigamesRegistry, IMinigamePreloader, ITransitionController,
                   IMinigameMainProgressionModel>("PlayMinigame");
}
