#include "Consequences.h"
#include "HealthConsumer.h"
#include "LevelSessionBasicEvents.h"
#include "LevelSessionRunner.h"
#include "MainFailedLevelFlow.h"
#include "boot/di/Container.h"

void RegisterLevelSession(Container& c) {
    c.AddClass<ILevelSessionEvents>("LevelAbstractionsSystem").As<ILevelSessionEvents>();
    c.AddClass<LevelSessionBasicEvents, ILevelSessionEvents>("LevelSessionBasicEvents")
        .As<ILevelSessionBasicEvents>();

    constexpr auto runner = "LevelSessionRunnerSystem";
    using Runner = LevelSessionRunnerSystem;
    c.Add<Runner, ILevelSessionEvents>(runner);
    c.Provides(runner, &Runner::attemptFlowFactory).As<ILevelAttemptFlowFactoryRegistry>();
    c.Provides(runner, &Runner::preAttemptFactory).As<ILevelFlowPreAttemptFactoryRegistry>();
    c.Provides(runner, &Runner::consumerFactory).As<ILevelSessionConsumerFactoryRegistry>();
    c.Provides(runner, &Runner::failedFlowFactory).As<IFailedLevelFlowFactoryRegistry>();
    c.Provides(runner, &Runner::completedFactory).As<ILevelCompletedFlowFactoryRegistry>();
    c.Provides(runner, &Runner::continueFactory).As<IContinueFlowFactoryRegistry>();
    c.Provides(runner, &Runner::levelSessionId).As<ILevelSessionIdReader>();
    c.Provides(runner, &Runner::levelSessionRunnerFactory);

    c.AddClass<MainFailedLevelFlowFactory, IFailedLevelFlowFactoryRegistry>(
        "MainFailedLevelFlowSystem");
    c.AddClass<HealthConsumerFactory, IInventoryService, ILivesManager, ILivesFlowFactory,
               IFlowStack, ILevelSessionConsumerFactoryRegistry>("HealthConsumerSystem");
    c.AddClass<Consequences>("ConsequencesSystem").As<IConsequences, IConsequenceRegistry>();
}
