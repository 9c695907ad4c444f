/*
 * Keeps one saved record of the latest level attempt, so that the next run can tell whether it was
 * left open. The start of an attempt marks the record as open, and the final result closes it.
 * Once boot has completed, a record that is still open is raised as an event and then closed. Boot
 * has to complete before the first attempt starts, because Begin overwrites what the last run
 * left.
 */
#include "UncompletedLevelAttempts.h"

#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "diagnostics/crash/ICrashReporter.h"
#include "economy/lives/ILivesManager.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "level/next/ILevelInfo.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"

void UncompletedLevelAttempts::UncompletedLevelAttemptData::Members(MemberList& m) {
    m("isInitialized", isInitialized);
    m("levelAttemptEnded", levelAttemptEnded);
    m("consumesNormalLives", consumesNormalLives);
    m("levelSessionId", levelSessionId);
    m("levelHumanNumber", levelHumanNumber);
    m("levelAttemptTimeStamp", levelAttemptTimeStamp);
}

UncompletedLevelAttempts::UncompletedLevelAttempts(
    ILevelSessionEvents& levelSessionEvents, ILivesManager& livesManager,
    IApplicationLifeCycleEvents& applicationLifeCycleEvents, ICrashReporter& crashReporter)
    : livesManager_(livesManager),
      crashReporter_(crashReporter),
      attemptStarted_(levelSessionEvents.AttemptStarted.Connect(
          [this](const ILevelSessionData& session) { Begin(session); })),
      finalResult_(
          levelSessionEvents.FinalResult.Connect([this](const ILevelSessionData&) { End(); })),
      bootCompleted_(
          applicationLifeCycleEvents.BootCompleted.Connect([this] { ReportLastRun(); })) {
    Initialize();
}

void UncompletedLevelAttempts::Initialize() {
    // In a new record levelAttemptEnded is false, which would look like an abandoned attempt.
    // Closing it once here keeps ReportLastRun quiet.
    if (data_.isInitialized) return;
    data_.isInitialized = true;
    End();
}

// Written to disk at once, together with the life that the attempt costs. Otherwise, players could
// get that life back by closing the game.
void UncompletedLevelAttempts::Begin(const ILevelSessionData& session) {
    const ILevelInfo* const level = session.GetCustomData<ILevelInfo>();
    data_.levelAttemptEnded = false;
    // Judged at the start, since unlimited lives may have run out by the time the record is
    // reported.
    data_.consumesNormalLives =
        FlowContextMatching::IsMainFlow(session.Context()) && !livesManager_.HasUnlimitedLives();
    data_.levelSessionId = session.SessionId();
    // 0 stands for a session that carries no level info.
    data_.levelHumanNumber = level ? level->LumoraLevel().LevelNumber() : 0;
    data_.levelAttemptTimeStamp = DateTime::UtcNow();
    persistedAttemptData_.Save(data_);
    FiberCtrl::Pool().Run(KorvanePlayerPrefs::WriteNow({}));
}

void UncompletedLevelAttempts::End() {
    data_.levelAttemptEnded = true;
    persistedAttemptData_.Save(data_);
}

void UncompletedLevelAttempts::ReportLastRun() {
    if (data_.levelAttemptEnded || crashReporter_.DidCrashInLastSession()) return;
    FoundUncompletedLevelAttempt.Raise(data_);
    // Closes the record so that the same attempt isn't reported again on the next start.
    End();
}
