/*
 * Holds what level scenes share: named places, the current attempt, the pause point and the last
 * result. One object serves both interfaces, so a point registered through one can be found
 * through the other.
 */
#pragma once
#include "ILevelCutscenesController.h"
#include "board/goals/ILevelAttempt.h"

#include <map>

struct ILevelSessionData;
struct ILevelSessionEvents;

// The attempt is available as soon as the life has been taken.
class LevelCutscenesController final : public ILevelCutscenesController,
                                       public ILevelCutsceneFocalPointRegistry {
public:
    explicit LevelCutscenesController(ILevelSessionEvents& events);

    bool IsReady() const override { return levelAttempt_; }
    BoardState State() const override { return state_; }
    const std::optional<std::string>& CutscenePausedAt() const override { return pausedAt_; }
    ILevelAttempt* GetOngoingLevelAttempt() const override { return levelAttempt_; }
    bool TryFindFocalPoint(const std::string& id, Vector3& worldPosition) const override;
    void PauseCutsceneAt(const std::string& point) override;
    void TriggerContinueCutscene() override;
    void RegisterFocalPoint(const std::string& id, Vector3 worldPosition) override {
        // Registering an id again replaces its place.
        focalPoints_[id] = worldPosition;
    }

private:
    void OnFinalResult(const ILevelSessionData& session);

    std::map<std::string, Vector3> focalPoints_;
    // Not owned. Null before an attempt starts and again once the level has its result or is about
    // to be destroyed.
    ILevelAttempt* levelAttempt_ = nullptr;
    std::optional<std::string> pausedAt_;
    BoardState state_ = BoardState::Running;
    // Declared last, so they are made after the fields that their handlers write to, and destroyed
    // before them.
    const Connection sessionStarted_, attemptStarted_, finalResult_, levelWillBeDestroyed_;
};
