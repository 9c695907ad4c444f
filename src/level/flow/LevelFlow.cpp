/*
 * Runs sessions in a loop and turns the result of each into the next step. Run plays a session,
 * Decide combines its result with the player's choice or an override, and then either
 * MoveToNextLevel prepares another round or Leave ends the loop. The transitions controller does
 * the work on the screen, and it has to know this flow before the first session starts.
 */
#include "LevelFlow.h"

#include "ILevelFlowNeighbours.h"
#include "level/next/ILevelInfoFetcher.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionRunner.h"
#include "level/session/ILevelTransitionsController.h"
#include "level/view/ILevelBackground.h"
#include "mainflow/IPauseBlurController.h"

// The result limits what the chosen action can do. For example, GoToTasks leads to Tasks after a
// win, but to Home after Failed or Abandoned, and TryAgain counts only after Failed. The action
// enum keeps its prefix because both enums have a Home.
LevelFlowDecision DecideAfterSession(LevelSessionResult result, LevelEndAction endAction) {
    using enum LevelFlowDecision;
    using Action = LevelEndAction;
    switch (result) {
        case LevelSessionResult::LeftPreAttempt:  // or there was nothing to play
            return endAction == Action::DirectlyToPrePlay ? PreGameView : BackToPreAttempt;
        case LevelSessionResult::Abandoned: return Home;
        case LevelSessionResult::Failed:
            if (endAction == Action::TryAgain) return NextLevel;
            return endAction == Action::DirectlyToPrePlay ? PreGameView : Home;
        default:
            if (endAction == Action::GoToTasks) return Tasks;
            return endAction == Action::Home ? Home : NextLevel;
    }
}

Routine LevelFlow::Run() {
    services_.pauseBlurController.GeneratePauseImage(ExcludeCharacter::Yes);
    co_yield NextStep;
    // Needs a flow that is owned by a shared_ptr, as LevelFlowFactory makes it. The controller
    // gets only a weak pointer, so it doesn't keep a finished flow alive.
    services_.levelTransitionsController.Reset(weak_from_this());
    bool goesOn = true;
    while (goesOn) {
        EnumeratorResult<LevelSessionResultData> session;
        co_yield RunSession(session);
        const LevelFlowDecision decision = Decide(session);
        goesOn =
            decision == LevelFlowDecision::NextLevel || decision == LevelFlowDecision::PreGameView;
        co_yield goesOn ? MoveToNextLevel(decision, session.value.data->Context())
                        : Leave(decision, session.value.sessionResult);
    }
}

// Takes its own copy of the result holder, while Run reads the result from the original, so copies
// have to share one value. The runner stays alive in this routine until the session is over.
Routine LevelFlow::RunSession(EnumeratorResult<LevelSessionResultData> session) {
    const auto runner = services_.levelSessionRunnerFactory.Create();
    co_yield runner->Run(session);
}

// Assumes Home if the session has no LevelEndActionResult.
LevelFlowDecision LevelFlow::Decide(const LevelSessionResultData& session) {
    const auto* const chosen = session.data->GetCustomData<LevelEndActionResult>();
    const LevelEndAction endAction = services_.levelEndActionOverride.Override().value_or(
        chosen ? chosen->endAction : LevelEndAction::Home);
    // An override counts for one session only. As it's cleared before Decided is raised, a
    // listener can already set one for the next session.
    services_.levelEndActionOverride.SetOverride({});
    const LevelFlowDecision decision = DecideAfterSession(session.sessionResult, endAction);
    Decided.Raise(decision);
    return decision;
}

// Before a PreGameView, keeps the background of the last level, unless the next one needs another.
Routine LevelFlow::MoveToNextLevel(LevelFlowDecision decision, LevelPlayingContext finished) {
    if (decision == LevelFlowDecision::PreGameView) {
        co_yield ShowFeatureOutcome();
        if (!services_.background.DoesCurentBackgroundRequireResetting()) co_return;
    }
    // The next context is looked up only now, after the session, so that it reflects the progress
    // the player has just made.
    co_yield services_.levelTransitionsController.TransitionBetweenTwoLevels(std::move(finished),
                                                                             ContextOfNextLevel());
}

Routine LevelFlow::Leave(LevelFlowDecision decision, LevelSessionResult result) {
    if (decision == LevelFlowDecision::BackToPreAttempt) {
        co_yield ShowFeatureOutcome();  // of the levels before
        co_yield services_.levelTransitionsController.TransitionOutAtPreAttempt();
        co_return;
    }
    const bool gaveUp = result == LevelSessionResult::Abandoned;
    // After Home, the outcome is shown unless the player gave up. On the way to the tasks, it's
    // shown only if there is a prize.
    if (decision == LevelFlowDecision::Tasks ? services_.featureOutcome.HasPrize() : !gaveUp)
        co_yield ShowFeatureOutcome();
    co_yield services_.levelTransitionsController.TransitionOutOfLevel();
    // Has to wait for the transition, because the task flow expects the main screen to be back.
    if (decision == LevelFlowDecision::Tasks) services_.taskInitializer.InitializeTaskFlow();
}

Routine LevelFlow::ShowFeatureOutcome() {
    if (showsFeatureOutcome && services_.featureOutcome.ShouldShowFeatureOutcome())
        co_yield services_.featureOutcome.ShowFeatureOutcome();
}

// Returns "any.any.any" if there is no next level.
LevelPlayingContext LevelFlow::ContextOfNextLevel() const {
    const auto info = services_.levelInfoFetcher.GetInfoForCurrentAvailableLevel();
    return info ? info->Context() : LevelPlayingContext();
}
