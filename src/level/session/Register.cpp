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
    c.AddClass<HealthConsumerFactory, IInventoryService, ILivesManager, ILivesFlowFactory,
               IFlowStack, ILevelSessionConsumerFactoryRegistry>("HealthConsumerSystem");
    c.AddClass<Consequences>("ConsequencesSystem").As<IConsequences, IConsequenceRegistry>();
}
