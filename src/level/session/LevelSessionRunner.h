// Leads a session through its steps. What each step does, and for which levels, depends on the
// registered factories.
#pragma once
#include "AttemptTimeClock.h"
#include "ILevelSessionEvents.h"
#include "ILevelSessionRunner.h"
#include "LevelSessionData.h"
#include "LevelStepFactories.h"

struct LevelStepCreators {
    ILevelAttemptFlowFactory& attemptFlows;
    ILevelSessionConsumerFactory& consumers;
    ILevelFlowPreAttemptFactory& preAttempts;
    IFailedLevelFlowFactory& failedFlows;
    ILevelCompletedFlowFactory& completedFlows;
    IContinueFlowFactory& continueFlows;
};

class LevelSessionRunner : public ILevelSessionRunner {
public:
    LevelSessionRunner(ILevelSessionEvents& events, const LevelStepCreators& steps,
                       LevelSessionIdContainer& sessionId);

    Routine Run(EnumeratorResult<LevelSessionResultData> endResult) override;

private:
    bool LoadLevel();
    Routine RefillIfNeeded(ILevelSessionConsumer* consumer, EnumeratorResult<bool> may);
    Routine RunAttempt(EnumeratorResult<LevelSessionResult> result);
    Routine RunFinalResult(LevelSessionResult result, ILevelSessionConsumer* consumer);

    ILevelSessionEvents& events_;
    const LevelStepCreators steps_;
    const std::shared_ptr<LevelSessionData> data_;
    const std::shared_ptr<AttemptTimeClock> attemptTimeClock_;
    PreAttemptData preAttemptData_;
    std::unique_ptr<ILevelAttemptFlow> attemptFlow_;
};

class LevelSessionRunnerSystem : public ILevelSessionRunnerFactory {
public:
    explicit LevelSessionRunnerSystem(ILevelSessionEvents& events) : events_(events) {}
    std::unique_ptr<ILevelSessionRunner> Create() override;

    CompositeLevelAttemptFlowFactory attemptFlowFactory;
    CompositeLevelFlowPreAttemptFactory preAttemptFactory;
    CompositeLevelSessionConsumerFactory consumerFactory;
    CompositeFailedLevelFlowFactory failedFlowFactory;
    CompositeLevelCompletedFlowFactory completedFactory;
    CompositeContinueFlowFactory continueFactory;
    LevelSessionIdContainer levelSessionId;
    ILevelSessionRunnerFactory* levelSessionRunnerFactory = this;

private:
    ILevelSessionEvents& events_;
};
