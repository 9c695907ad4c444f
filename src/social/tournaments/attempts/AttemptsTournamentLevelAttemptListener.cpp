#include "AttemptsTournamentLevelAttemptListener.h"

#include "AttemptsTournamentAnalytics.h"
#include "level/next/ILevelInfo.h"
#include "level/session/ILevelPlayStateReader.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"

namespace tournaments {
AttemptsTournamentLevelAttemptListener::AttemptsTournamentLevelAttemptListener(
    const Services& services)
    : s_(services),
      sessionStarted_(
          services.sessions.SessionStarted.Connect([this](const ILevelSessionData& session) {
              if (Counts(session)) s_.progression.UpdateCurrentLevelValues();
          })),
      attemptStarted_(services.sessions.AttemptStarted.Connect(
          [this](const ILevelSessionData& session) { OnAttemptStarted(session); })),
      finalResult_(services.sessions.FinalResult.Connect(
          [this](const ILevelSessionData& session) { OnFinalResult(session); })) {}

bool AttemptsTournamentLevelAttemptListener::Counts(const ILevelSessionData& session) const {
    return s_.activation.HasActiveFeature() && !s_.activation.TournamentShouldEnd() &&
           s_.contextChecker.ShouldRunForContext(session.Context());
}

void AttemptsTournamentLevelAttemptListener::OnAttemptStarted(const ILevelSessionData& session) {
    const auto* const info = session.GetCustomData<ILevelInfo>();
    if (!info || !Counts(session)) return;
    s_.progression.LevelStarted();
    s_.analytics.SendLevelStarted(info->LumoraLevel());
}

void AttemptsTournamentLevelAttemptListener::OnFinalResult(const ILevelSessionData& session) {
    const auto* const info = session.GetCustomData<ILevelInfo>();
    const auto* const state = session.GetCustomData<ILevelPlayStateReader>();
    if (!info || !state || !Counts(session)) return;
    if (state->State() != LevelState::Completed) return s_.progression.LevelAttempted();
    s_.progression.LevelCompleted(info->LumoraLevel().Difficulty());
    SendMissingPoints();
}

// Older versions don't save who has joined. The next standings fill it in.
bool AttemptsTournamentLevelAttemptListener::IsJoinedProfileKnown() const {
    return s_.activation.HasJoinedTournament() &&
           !s_.activation.GetInstanceCustomData()->JoinedAs.empty();
}

void AttemptsTournamentLevelAttemptListener::SendMissingPoints() {
    const bool isComplete = IsJoinedProfileKnown() && !s_.progression.HasUnsubmittedScore();
    if (s_.activation.TournamentIsInProgress() && !isComplete && submitFiber_.IsTerminated())
        submitFiber_.Start(Submit());
}

// Joins first if that failed when the run began. Then sends points until none are left, because the
// player may win more in the meantime.
Routine AttemptsTournamentLevelAttemptListener::Submit() {
    if (!IsJoinedProfileKnown()) co_yield s_.updater.UpdateLeaderboard({});
    for (bool isTaken = s_.activation.HasJoinedTournament();
         isTaken && s_.progression.HasUnsubmittedScore();) {
        const TournamentStateResult request;
        co_yield s_.updater.SubmitScore(s_.progression.Score(), request);
        isTaken = request.value && !request.value->HasError();
    }
}
}  // namespace tournaments
