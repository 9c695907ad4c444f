/*
 * Plays an attempt without a screen, with a result taken from a script. LevelAttemptCore finds the
 * level; RunAttemptUntilFinalResult then takes one outcome and stores it in outcome_, and
 * RunFailedLevel or RunCompletedLevel reads it to set what comes next. These two must therefore
 * run after it. Progress and win streak change through the services that were passed in.
 */
#include "ScriptedAttempt.h"

#include "board/play/IGameboardFacade.h"
#include "engine/node/node.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "level/metrics/LevelMetrics.h"
#include "level/next/ILevelAttemptProgressionWriter.h"
#include "level/next/ILevelInfo.h"
#include "level/session/IFailedLevelFlow.h"
#include "level/session/ILevelAttemptViewController.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelTransitionsController.h"
#include "level/session/LevelPlayState.h"
#include "level/streak/IWinStreakProgression.h"

namespace {
// Takes the place of the view around the board.
class HeadlessView : public ILevelAttemptViewController {
public:
    Node& ViewTransform() override { return root_; }
    Routine AnimateIn() override { return DoNothing(); }
    Routine AnimateOut() override { return DoNothing(); }
    Routine CleanUp() override { return DoNothing(); }

private:
    // Finishes as soon as it runs, so a flow that waits for this view's animations isn't held up.
    static Routine DoNothing() { co_return; }
    void* FindComponentByCast(Cast) override { return nullptr; }
    Node root_{"HeadlessView"};
};

Routine ShowNothing() { co_return; }

// Takes its parameters by value, so that they live in the coroutine's own frame and are still
// there when the routine runs after its caller has returned.
Routine SetResult(LevelSessionResult answer, EnumeratorResult<LevelSessionResult> result) {
    result.value = answer;
    co_return;
}
}  // namespace

// Keeps a reference to the script, so the attempt mustn't be used after LevelSimulator::Visit has
// reset it.
ScriptedAttempt::ScriptedAttempt(const ScriptedAttemptServices& services, VisitScript& script)
    : LevelAttemptCore(services.level), services_(services), script_(script) {}

std::optional<LevelPlayingContext> ScriptedAttempt::TryLoadingNextAvailableLevel(
    ILevelSessionDataWriter& data) {
    auto context = LevelAttemptCore::TryLoadingNextAvailableLevel(data);
    if (!context) {
        // Ends up in the simulator's message about unused outcomes.
        script_.endReason = "there is no level to play. The log says why";
        return {};
    }
    // Only read once the base class has found a level.
    const ILumoraLevel& level = levelInfo_->LumoraLevel();
    PrintLine(Format("level {0} {1} {2}", level.LevelNumber(), level.FileName(),
                     context->GetFullContextKey()));
    return context;
}

Routine ScriptedAttempt::SetupAttempt(ILevelSessionDataWriter&) {
    // A starting value, which RunAttemptUntilFinalResult replaces with the state that fits the
    // outcome.
    playState_->SetState(LevelState::Failed);
    return services_.transitions.EnsureGameScreen();
}

Routine ScriptedAttempt::RunAnyAvailableTutorial() { return ShowNothing(); }

// Not a coroutine itself, so its changes happen at the call, not when the returned routine is run.
Routine ScriptedAttempt::RunPrePlayerInteraction(const PreAttemptData& preAttemptData) {
    metrics_->AddPreAttemptData(preAttemptData);
    services_.winStreakProgression.Reset(*levelInfo_);
    return ShowNothing();
}

Routine ScriptedAttempt::RunAttemptUntilFinalResult(ILevelSessionEvents&, ILevelSessionDataWriter&,
                                                    IContinueFlowFactory&,
                                                    EnumeratorResult<LevelSessionResult> result) {
    // Takes the outcome off the script, so this must happen just once per attempt. Later steps
    // read the stored copy.
    outcome_ = script_.Use();
    // Results other than Won and Abandoned count as Failed.
    playState_->SetState(outcome_.result == LevelSessionResult::Won         ? LevelState::Completed
                         : outcome_.result == LevelSessionResult::Abandoned ? LevelState::Abandoned
                                                                            : LevelState::Failed);
    return SetResult(outcome_.result, std::move(result));
}

Routine ScriptedAttempt::RunFailedLevel(IFailedLevelFlow& failedLevelFlow,
                                        ILevelSessionDataWriter& dataWriter) {
    services_.winStreakProgression.NotifyOnLostProgression(*levelInfo_);
    PrintLine("step FailedFlow");
    return RunFailed(&failedLevelFlow, &dataWriter);
}

// A coroutine apart from RunFailedLevel, which does its own work right at the call. The objects
// behind both pointers must exist until the routine has finished.
Routine ScriptedAttempt::RunFailed(IFailedLevelFlow* failedLevelFlow,
                                   ILevelSessionDataWriter* dataWriter) {
    // Lives in the coroutine's frame, and so for as long as the failed flow runs.
    HeadlessView view;
    co_yield failedLevelFlow->Run(*dataWriter, view);
    // Undefined keeps whatever end action the flow has left in the data. Another value replaces
    // it, which is why this comes after the flow.
    if (outcome_.endAction != LevelEndAction::Undefined)
        SetEndAction(*dataWriter, outcome_.endAction);
}

// Doesn't run the flow: the level's own rewards have already been granted, and the celebration,
// which adds coins, needs a screen.
Routine ScriptedAttempt::RunCompletedLevel(ICompletedLevelFlow&,
                                           ILevelSessionDataWriter& dataWriter) {
    services_.progressionWriter.ChangeProgressionOnLevelCompleted(*levelInfo_);
    services_.winStreakProgression.ProgressBasedOnLastReachedTier(*levelInfo_);
    PrintLine("step CompletedFlow");
    // No flow has run that could have chosen an end action, so the script's is written without a
    // check.
    SetEndAction(dataWriter, outcome_.endAction);
    return ShowNothing();
}

Routine ScriptedAttempt::CleanUp() {
    PrintLine("step CleanUp");
    return ShowNothing();
}
