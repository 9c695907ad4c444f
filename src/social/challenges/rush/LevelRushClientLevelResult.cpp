/*
 * Translates the final result of a session into the events that move the mail run.
 */
#include "LevelRushClientLevelResult.h"

#include "level/session/ILevelPlayStateReader.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"

LevelRushClientLevelResult::LevelRushClientLevelResult(ILevelSessionEvents& sessions)
    : finalResult_(sessions.FinalResult.Connect(
          [this](const ILevelSessionData& session) { RaiseResult(session); })) {}

void LevelRushClientLevelResult::RaiseResult(const ILevelSessionData& session) const {
    const auto* const attempt = session.GetCustomData<ILevelPlayStateReader>();
    // Sessions without a play state or outside the main flow raise nothing, not even
    // LevelCompleted.
    if (!attempt || !FlowContextMatching::IsMainFlow(session.Context())) return;
    LevelCompleted.Raise();
    switch (attempt->State()) {
        case LevelState::Completed: return LevelSucceeded.Raise();
        case LevelState::Failed:
        case LevelState::Abandoned: return LevelFailed.Raise();
        // LevelCompleted has been raised by now, but the run neither advances nor loses an
        // attempt.
        case LevelState::Undetermined: return;
    }
}
