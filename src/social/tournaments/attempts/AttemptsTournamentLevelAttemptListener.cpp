#include "AttemptsTournamentLevelAttemptListener.h"

#include "AttemptsTournamentAnalytics.h"
#include "level/next/ILevelInfo.h"
#include "level/session/ILevelPlayStateReader.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"

namespace tournaments {
AttemptsTournamentLevelAttemptListener::AttemptsTournamentLevelAttemptListener(
    const Services& services)
    : services_(services),
      sessionStarted_(
          services.sessions.SessionStarted.Connect([this](const ILevelSessionData& session) {
              if (ShouldCount(session)) services_.progression.UpdateCurrentLevelValues();
          })),
      attemptStarted_(services.sessions.AttemptStarted.Connect(
          [this](const ILevelSessionData& session) { OnAttemptStarted(session); })),
      finalResult_(services.sessions.FinalResult.Connect(
          [this](const ILevelSessionData& session) { OnFinalResult(session); })) {}

bool AttemptsTournamentLevelAttemptListener::ShouldCount(const ILevelSessionData& session) const {
    return services_.activation.HasActiveFeature() && !services_.activation.TournamentShouldEnd() &&
           services_.contextChecker.ShouldRunForContext(session.Context());
}

void AttemptsTournamentLevelAttemptListener::OnAttemptStarted(const ILevelSessionData& session) {
    const auto* const info = session.GetCustomData<ILevelInfo>();
    if (!info || !ShouldCount(session)) return;
    services_.progression.LevelStarted();
    services_.analytics.SendLevelStarted(info->LumoraLevel());
}

void AttemptsTournamentLevelAttemptListener::OnFinalResult(const ILevelSessionData& session) {
    const auto* const info = session.GetCustomData<ILevelInfo>();
    const auto* const state = session.GetCustomData<ILevelPlayStateReader>();
    if (!info || !state || !ShouldCount(session)) return;
    if (state->State() != LevelState::Completed) return services_.progression.LevelAttempted();
    services_.progression.LevelCompleted(info->LumoraLevel().Difficulty());
    SendMissingPoints();
}

// Older versions don't save who has joined. The next standings fill it in.
bool AttemptsTournamentLevelAttemptListener::IsJoinedProfileKnown() const {
    return services_.activation.HasJoinedTournament() &&
           !services_.activation.GetInstanceCustomData()->JoinedProfileId.empty();
}

void AttemptsTournamentLevelAttemptListener::SendMissingPoints() {
    const bool isComplete = IsJoinedProfileKnown() && !services_.progression.HasUnsubmittedScore();
    if (services_.activation.TournamentIsInProgress() && !isComplete && submitFiber_.IsTerminated())
        submitFiber_.Start(Submit());
}

// Joins first if the player hasn't joined yet, for example because that failed when the run began.
// Then sends points until none are left, because the player may win more in the meantime. Stops if
// a request fails.
Routine AttemptsTournamentLevelAttemptListener::Submit() {
    if (!IsJoinedProfileKnown()) co_yield services_.updater.UpdateLeaderboard({});
    for (bool isTaken = services_.activation.HasJoinedTournament();
         isTaken && services_.progression.HasUnsubmittedScore();) {
        const TournamentStateResult request;
        co_yield services_.updater.SubmitScore(services_.progression.Score(), request);
        isTaken = request.value && !request.value->HasError();
    }
}
}  // namespace tournaments
