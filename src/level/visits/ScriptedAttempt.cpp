#include "ScriptedAttempt.h"

#include "board/matching/IBoardInput.h"
#include "board/play/IGameboardAccess.h"
#include "board/play/IGameboardFacade.h"
#include "engine/node/node.h"
#include "foundation/console/commands.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "level/metrics/ILevelAttemptsEvents.h"
#include "level/metrics/LevelMetrics.h"
#include "level/next/ILevelAttemptProgressionWriter.h"
#include "level/next/ILevelInfoFetcher.h"
#include "level/next/MovesAdjustment.h"
#include "level/session/GameboardGetter.h"
#include "level/session/IFailedLevelFlow.h"
#include "level/session/ILevelAttemptViewController.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelTransitionsController.h"
#include "level/session/LevelPlayState.h"
#include "level/streak/IWinStreakProgression.h"

namespace {
constexpr LogCategory levelVisits{"LevelVisits"};

// The screen around a board that nobody sees.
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
    : s_(services), script_(script) {}

ScriptedAttempt::~ScriptedAttempt() = default;

// A level that can't be played is none, as one that can't be read.
std::unique_ptr<IGameboardFacade> ScriptedAttempt::CreateGameBoard() const {
    const ILumoraLevel& level = levelInfo_->LumoraLevel();
    const auto asset = level.LevelAsset();
    if (!asset) return nullptr;
    try {
        return s_.gameboardAccess.CreateGameBoard(
            asset.get(), &s_.difficulty,
            s_.movesAdjustment.CalculateAdjustment(*levelInfo_->LevelProxy()));
    } catch (const std::exception& problem) {
        Log::Error(levelVisits, "The level {0} can't be played: {1}", level.FileName(),
                   problem.what());
        return nullptr;
    }
}

std::optional<LevelPlayingContext> ScriptedAttempt::TryLoadingNextAvailableLevel(
    ILevelSessionDataWriter& data) {
    levelInfo_ = s_.levelInfoFetcher.GetInfoForCurrentAvailableLevel();
    if (levelInfo_) gameboard_ = CreateGameBoard();
    if (!gameboard_) {
        script_.whyOver = "there is no level to play. The log says why";
        return {};
    }
    gameboard_->BoardInput().DisableInput();
    data.AddCustomData<GameboardGetter>(
        std::make_shared<GameboardGetter>(GameboardGetter{*gameboard_}));
    data.AddCustomData<ILevelInfo>(levelInfo_);
    const ILumoraLevel& level = levelInfo_->LumoraLevel();
    PrintLine(Format("level {0} {1} {2}", level.LevelNumber(), level.FileName(),
                     levelInfo_->Context().GetFullContextKey()));
    return levelInfo_->Context();
}

void ScriptedAttempt::Initialize(ILevelSessionDataWriter& data) {
    playState_ = std::make_shared<LevelPlayState>(*gameboard_, levelInfo_->LumoraLevel(),
                                                  levelInfo_->Context());
    metrics_ = std::make_shared<LevelMetrics>(*gameboard_, s_.inventory, s_.boosters);
    data.AddCustomData<ILevelPlayStateReader>(playState_);
    data.AddCustomData<ILevelMetricsReader>(metrics_);
    data.AddCustomData<LevelEndActionResult>(std::make_shared<LevelEndActionResult>());
}

Routine ScriptedAttempt::SetupAttempt(ILevelSessionDataWriter&) {
    s_.attemptsEvents.ListenToGameboard(*gameboard_);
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

bool ScriptedAttempt::CompletedLevel() const {
    return playState_->State() == LevelState::Completed;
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

// What has been won was given before; all else in this flow is there to be seen.
Routine ScriptedAttempt::RunCompletedLevel(ICompletedLevelFlow&,
                                           ILevelSessionDataWriter& dataWriter) {
    s_.progressionWriter.ChangeProgressionOnLevelCompleted(levelInfo_->Context());
    s_.winStreakProgression.ProgressBasedOnLastReachedTier(*levelInfo_);
    PrintLine("step CompletedFlow");
    SetEndAction(dataWriter, outcome_.endAction);
    return NothingToSee();
}

Routine ScriptedAttempt::CleanUp() {
    PrintLine("step CleanUp");
    return NothingToSee();
}
