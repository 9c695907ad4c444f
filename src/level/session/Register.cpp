#include "LevelSessionRunner.h"
#include "LevelTransitionsController.h"
#include "MainFailedLevelFlow.h"
#include "MainLevelsSystem.h"
#include "boot/di/Container.h"

void RegisterLevelSession(Container& c) {
    c.AddClass<ILevelSessionEvents>("LevelAbstractionsSystem").As<ILevelSessionEvents>();

    constexpr auto runner = "LevelSessionRunnerSystem";
    using Runner = LevelSessionRunnerSystem;
    c.Add<Runner, ILevelSessionEvents>(runner);
    c.Gives(runner, &Runner::attemptFlowFactory).As<ILevelAttemptFlowFactoryRegistry>();
    c.Gives(runner, &Runner::preAttemptFactory).As<ILevelFlowPreAttemptFactoryRegistry>();
    c.Gives(runner, &Runner::consumerFactory).As<ILevelSessionConsumerFactoryRegistry>();
    c.Gives(runner, &Runner::failedFlowFactory).As<IFailedLevelFlowFactoryRegistry>();
    c.Gives(runner, &Runner::completedFactory).As<ILevelCompletedFlowFactoryRegistry>();
    c.Gives(runner, &Runner::continueFactory).As<IContinueFlowFactoryRegistry>();
    c.Gives(runner, &Runner::levelSessionId).As<ILevelSessionIdReader>();
    c.Gives(runner, &Runner::levelSessionRunnerFactory);

    c.AddClass<MainFailedLevelFlowFactory, IFailedLevelFlowFactoryRegistry>(
        "MainFailedLevelFlowSystem");

    c.AddClass<LevelTransitionsConfig>("LevelTransitionsConfig").As<ILevelTransitionsConfig>();
    c.AddClass<LevelTransitionsController, IFullScreenManager, ITransitionController,
               ILevelBackground, ILevelFlowRules, ILevelTransitionsConfig>("LevelTransitionsSystem")
        .As<ILevelTransitionsController>();

    constexpr auto levels = "LumoraMainLevelsSystemBuilder";
    c.Add<MainLevelsSystem, ILevelFlowTaskInitializer, ILevelInfoFetcher,
          ILevelSessionRunnerFactory, ILevelTransitionsController, ILevelBackground, IFlowStack,
          ITaskFlowEvents, ILevelFeatureOutcome, IPauseBlurController>(levels);
    c.Gives(levels, &MainLevelsSystem::levelEndActionOverride).As<ILevelEndActionOverride>();
    c.Gives(levels, &MainLevelsSystem::levelFlowFactory).As<ILevelFlowFactory>();
    c.Gives(levels, &MainLevelsSystem::externalLevelFlowStarterRegistry)
        .As<IExternalLevelFlowStarterRegistry>();
    c.Gives(levels, &MainLevelsSystem::levelFlowStarter).As<ILevelFlowStarter>();
}
