/*
 * Tracks the session for the scenes: which attempt is running, how the level ended, and where a
 * scene is paused. Session events set the attempt and the state, and the records' logics read them
 * on each step. The final state is kept after the attempt is gone, until the next session starts.
 */
#include "LevelCutscenesController.h"

#include "level/session/ILevelPlayStateReader.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"

LevelCutscenesController::LevelCutscenesController(ILevelSessionEvents& events)
    : sessionStarted_(events.SessionStarted.Connect([this](const ILevelSessionData&) {
          state_ = BoardState::Running;
          levelAttempt_ = nullptr;
      })),
      attemptStarted_(events.AttemptStarted.Connect([this](const ILevelSessionData& session) {
          const auto* const reader = session.GetCustomData<ILevelPlayStateReader>();
          levelAttempt_ = reader ? &reader->Attempt() : nullptr;
      })),
      finalResult_(events.FinalResult.Connect(
          [this](const ILevelSessionData& session) { OnFinalResult(session); })),
      levelWillBeDestroyed_(
          events.LevelWillBeDestroyed.Connect([this] { levelAttempt_ = nullptr; })) {}

// If a developer has decided the level, its board is still in the state Running.
void LevelCutscenesController::OnFinalResult(const ILevelSessionData& session) {
    // The attempt is cleared here, so IsReady turns false and records that follow it stop, while
    // its state is copied for those that wait for the end.
    if (const ILevelAttempt* const attempt = std::exchange(levelAttempt_, nullptr))
        state_ = attempt->State();
    const auto* const reader = session.GetCustomData<ILevelPlayStateReader>();
    if (!reader || state_ != BoardState::Running) return;
    if (reader->State() == LevelState::Completed) state_ = BoardState::CompletedGoals;
    if (reader->State() == LevelState::Failed) state_ = BoardState::Failed;
}

bool LevelCutscenesController::TryFindFocalPoint(const std::string& id,
                                                 Vector3& worldPosition) const {
    const auto found = focalPoints_.find(id);
    // The output is overwritten even when the id is unknown, so callers must check the result
    // before using the place.
    worldPosition = found == focalPoints_.end() ? Vector3() : found->second;
    return found != focalPoints_.end();
}

void LevelCutscenesController::PauseCutsceneAt(const std::string& point) {
    // Stored before the event, so that a listener that asks CutscenePausedAt already sees this
    // point.
    pausedAt_ = point;
    CutscenePausedAtPoint.Raise(point);
}

void LevelCutscenesController::TriggerContinueCutscene() {
    // Reset before the event, so that a pause set by a listener isn't wiped out afterwards.
    pausedAt_.reset();
    ContinueCutscene.Raise();
}
