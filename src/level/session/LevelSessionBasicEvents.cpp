/*
 * Passes a session's FinalResult on as a plain win or loss, taking the outcome from the attempt
 * state in the session's data.
 */
#include "LevelSessionBasicEvents.h"

#include "ILevelPlayStateReader.h"
#include "ILevelSessionData.h"
#include "ILevelSessionEvents.h"

LevelSessionBasicEvents::LevelSessionBasicEvents(ILevelSessionEvents& events)
    : finalResult_(events.FinalResult.Connect(
          [this](const ILevelSessionData& session) { RaiseResult(session); })) {}

void LevelSessionBasicEvents::RaiseResult(const ILevelSessionData& session) const {
    const auto* const attempt = session.GetCustomData<ILevelPlayStateReader>();
    // Without a decided attempt neither event is raised. Failed and Abandoned both count as lost.
    if (!attempt || attempt->State() == LevelState::Undetermined) return;
    const bool isWon = attempt->State() == LevelState::Completed;
    (isWon ? OnLevelWon : OnLevelLost).Raise(session.Context());
}
