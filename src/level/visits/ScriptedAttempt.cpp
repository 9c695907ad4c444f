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
class UnseenView : public ILevelAttemptViewController {
public:
    Node& ViewTransform() override { return root_; }
    Routine AnimateIn() override { return Nothing(); }
    Routine AnimateOut() override { return Nothing(); }
    Routine CleanUp() override { return Nothing(); }

private:
    static Routine Nothing() { co_return; }
    void* FindPart(Cast) override { return nullptr; }
    Node root_{"UnseenView"};
};

Routine NothingToSee() { co_return; }

Routine Answer(LevelSessionResult answer, EnumeratorResult<LevelSessionResult> result) {
    result.value = answer;
    co_return;
}
}  // namespace

ScriptedAttempt::ScriptedAttempt(const ScriptedAttemptServices& services, VisitScript& script)
    : LevelAttemptCore(services.level), s_(services), script_(script) {}

std::optional<LevelPlayingContext> ScriptedAttempt::TryLoadingNextAvailableLevel(
    ILevelSessionDataWriter& data) {
    auto context = LevelAttemptCore::TryLoadingNextAvailableLevel(data);
    if (!context) {
        script_.whyOver = "there is no level to play. The log says why";
        return {};
    }
    const ILumoraLevel& level = levelInfo_->LumoraLevel();
    PrintLine(Format("level {0} {1} {2}", level.LevelNumber(), level.FileName(),
                     context->GetFullContextKey()));
    return context;
}

Routine ScriptedAttempt::SetupAttempt(ILevelSessionDataWriter&) {
    playState_->SetState(LevelState::Failed);
    return s_.transitions.EnsureGameScreen();
}

Routine ScriptedAttempt::RunAnyAvailableTutorial() { return NothingToSee(); }

Routine ScriptedAttempt::RunPrePlayerInteraction(const PreAttemptData& preAttemptData) {
    metrics_->AddPreAttemptData(preAttemptData);
    s_.winStreakProgression.Reset(*levelInfo_);
    return NothingToSee();
}

Routine ScriptedAttempt::RunAttemptUntilFinalResult(ILevelSessionEvents&, ILevelSessionDataWriter&,
                                                    IContinueFlowFactory&,
                                                    EnumeratorResult<LevelSessionResult> result) {
    outcome_ = script_.Use();
    playState_->SetState(outcome_.result == LevelSessionResult::Won         ? LevelState::Completed
                         : outcome_.result == LevelSessionResult::Abandoned ? LevelState::Abandoned
                                                                            : LevelState::Failed);
    return Answer(outcome_.result, std::move(result));
}

Routine ScriptedAttempt::RunFailedLevel(IFailedLevelFlow& failedLevelFlow,
                                        ILevelSessionDataWriter& dataWriter) {
    s_.winStreakProgression.NotifyOnLostProgression(*levelInfo_);
    PrintLine("step FailedFlow");
    return RunFailed(&failedLevelFlow, &dataWriter);
}

Routine ScriptedAttempt::RunFailed(IFailedLevelFlow* failedLevelFlow,
                                   ILevelSessionDataWriter* dataWriter) {
    UnseenView view;
    co_yield failedLevelFlow->Run(*dataWriter, view);
    if (outcome_.endAction != LevelEndAction::Undefined)
        SetEndAction(*dataWriter, outcome_.endAction);
}

// Doesn't run the flow: the level's own rewards have already been granted, and the celebration,
// which adds coins, needs a screen.
Routine ScriptedAttempt::RunCompletedLevel(ICompletedLevelFlow&,
                                           ILevelSessionDataWriter& dataWriter) {
    s_.progressionWriter.ChangeProgressionOnLevelCompleted(*levelInfo_);
    s_.winStreakProgression.ProgressBasedOnLastReachedTier(*levelInfo_);
    PrintLine("step CompletedFlow");
    SetEndAction(dataWriter, outcome_.endAction);
    return NothingToSee();
}

Routine ScriptedAttempt::CleanUp() {
    PrintLine("step CleanUp");
    return NothingToSee();
}
