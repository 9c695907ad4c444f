/*
 * Drives a session from loading to cleanup as one routine. Run loads the level, asks for a refill
 * if one is needed, lets the player pick boosters, plays the attempt and then settles it, raising
 * the session's events in between. The steps share data_, through which they pass on what they
 * add. Its context must be set before the steps after the attempt flow are created, because they
 * are picked by it.
 */
#include "LevelSessionRunner.h"

#include <stdexcept>

LevelSessionRunner::LevelSessionRunner(ILevelSessionEvents& events, const LevelStepCreators& steps,
                                       LevelSessionIdContainer& sessionId)
    : events_(events),
      steps_(steps),
      data_(std::make_shared<LevelSessionData>(sessionId)),
      attemptTimeClock_(std::make_shared<AttemptTimeClock>()) {
    sessionId.GenerateNewLevelSessionId();
    data_->AddCustomData<AttemptTimeClock>(attemptTimeClock_);
}

Routine LevelSessionRunner::Run(EnumeratorResult<LevelSessionResultData> endResult) {
    // Registered first, so that it also covers each co_return below. The event comes before the
    // reset, while listeners can still reach the board.
    co_yield OnExit([this] {
        events_.LevelWillBeDestroyed.Raise();
        attemptFlow_.reset();
    });
    // Stands for the early exits, including a level that can't be loaded; only a played attempt
    // replaces it.
    endResult.value = {LevelSessionResult::LeftPreAttempt, data_};
    if (!LoadLevel()) co_return;
    events_.SessionStarted.Raise(*data_);

    const auto consumer = steps_.consumers.Create(data_->Context());
    EnumeratorResult<bool> may;
    co_yield RefillIfNeeded(consumer.get(), may);
    if (!may) co_return;

    const auto preAttempt = steps_.preAttempts.Create(data_->Context());
    EnumeratorResult<bool> wasAbandoned;
    co_yield preAttempt->Run(preAttemptData_, *data_, wasAbandoned);
    if (wasAbandoned) {
        events_.AbandonedPreAttempt.Raise(*data_);
        co_return;
    }

    attemptTimeClock_->StartAttemptTimeClock();
    // The price is taken only now, so a player who leaves earlier loses no life.
    consumer->Consume();
    events_.AttemptStarted.Raise(*data_);
    EnumeratorResult<LevelSessionResult> result;
    co_yield RunAttempt(result);
    endResult.value.sessionResult = result;
    events_.FinalResult.Raise(*data_);
    co_yield RunFinalResult(result, consumer.get());
    co_yield attemptFlow_->CleanUp();
    events_.SessionEnded.Raise(*data_);
}

// The attempt flow is created first, because it loads the level.
bool LevelSessionRunner::LoadLevel() {
    attemptFlow_ = steps_.attemptFlows.Create(data_->Context());
    if (!attemptFlow_) throw std::logic_error("No factory for level attempts is registered");
    auto context = attemptFlow_->TryLoadingNextAvailableLevel(*data_);
    if (!context) return false;
    // From here on, Initialize and the later steps see the real context instead of "any.any.any".
    data_->SetContext(std::move(*context));
    attemptFlow_->Initialize(*data_);
    return true;
}

Routine LevelSessionRunner::RefillIfNeeded(ILevelSessionConsumer* consumer,
                                           EnumeratorResult<bool> may) {
    may.value = !consumer->RequiresRefillBeforePlaying();
    // If a refill is needed, may is false at first, and Refill puts its own answer in it.
    if (!may) co_yield consumer->Refill(may);
}

Routine LevelSessionRunner::RunAttempt(EnumeratorResult<LevelSessionResult> result) {
    co_yield attemptFlow_->SetupAttempt(*data_);
    co_yield attemptFlow_->RunAnyAvailableTutorial();
    co_yield attemptFlow_->RunPrePlayerInteraction(preAttemptData_);
    co_yield attemptFlow_->RunAttemptUntilFinalResult(events_, *data_, steps_.continueFlows,
                                                      result);
    // Has to follow the attempt and precede FinalResult, whose listeners can read CompletedLevel
    // from the data.
    data_->SetCompletedStatus(attemptFlow_->CompletedLevel());
}

// If the player gave up, neither flow runs and the life is lost. Don't wait for anything between
// GiveRewards and RunCompletedLevel, which raises the progress: a player who quits there would be
// paid for the same level again.
Routine LevelSessionRunner::RunFinalResult(LevelSessionResult result,
                                           ILevelSessionConsumer* consumer) {
    if (result == LevelSessionResult::Failed) {
        const auto failedFlow = steps_.failedFlows.Create(data_->Context());
        co_yield attemptFlow_->RunFailedLevel(*failedFlow, *data_);
    } else if (result == LevelSessionResult::Won) {
        // Gives back what Consume took before the attempt, so a win costs no life.
        consumer->ReturnConsumeItem();
        const auto completedFlow = steps_.completedFlows.Create(data_->Context());
        completedFlow->GiveRewards(data_->Context());
        events_.RewardsGiven.Raise(*data_);
        co_yield attemptFlow_->RunCompletedLevel(*completedFlow, *data_);
    }
}

// Building the runner already generates the session's new id, before Run is called.
std::unique_ptr<ILevelSessionRunner> LevelSessionRunnerSystem::Create() {
    return std::make_unique<LevelSessionRunner>(
        events_,
        LevelStepCreators{attemptFlowFactory, consumerFactory, preAttemptFactory, failedFlowFactory,
                          completedFactory, continueFactory},
        levelSessionId);
}
