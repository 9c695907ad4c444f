#include "LevelTransitionsController.h"
#include "MainLevelsSystem.h"
#include "PlayLevelAction.h"
#include "boot/di/Container.h"
#include "story/actions/ActionRegistration.h"

void RegisterLevelFlow(Container& c) {
    c.AddClass<LevelTransitionsConfig>("LevelTransitionsConfig").As<ILevelTransitionsConfig>();
    c.AddClass<LevelTransitionsController, IFullScreenManager, ITransitionController,
               ILevelBackground, ILevelFlowRules, ILevelTransitionsConfig>("LevelTransitionsSystem")
        .As<ILevelTransitionsController>();

    constexpr auto levels = "LumoraMainLevelsSystemBuilder";
    c.Add<MainLevelsSystem, ILevelFlowTaskInitializer, ILevelInfoFetcher,
          ILevelSessionRunnerFactory, ILevelTransitionsController, ILevelBackground, IFlowStack,
          ITaskFlowEvents, ILevelFeatureOutcome, IPauseBlurController>(levels);
    c.Provides(levels, &MainLevelsSystem::levelEndActionOverride).As<ILevelEndActionOverride>();
    c.Provides(levels, &MainLevelsSystem::levelFlowFactory).As<ILevelFlowFactory>();
    c.Provides(levels, &MainLevelsSystem::externalLevelFlowStarterRegistry)
        .As<IExternalLevelFlowStarterRegistry>();
    c.Provides(levels, &MainLevelsSystem::levelFlowStarter).As<ILevelFlowStarter>();
}

void RegisterLevelFlowClasses() {
    AddSceneAction<PlayLevelActionLogic, ILevelFlowStarter, IFlowStack, ITransitionController,
                   ILevelTransitionsController, IMainProgressionModel>("PlayLevel");
}
