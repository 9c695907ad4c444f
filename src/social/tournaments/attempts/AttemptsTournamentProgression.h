#pragma once
#include "AttemptsTournamentActivation.h"
#include "IAttemptsTournamentProgression.h"

struct IVisualReminders;
struct UncompletedLevelAttempt;

namespace tournaments {
class AttemptsTournamentProgression : public IAttemptsTournamentProgression {
public:
    AttemptsTournamentProgression(AttemptsTournamentActivation& activation,
                                  const IConfigGetter<AttemptsTournamentConfig>& config,
                                  const IAttemptsTournamentLevelProvider& levelProvider,
                                  IVisualReminders& visualReminders);

    AttemptsTournamentDeferredVisualData& DeferredVisualData() override { return visualData_; }
    int Score() const override { return Read(&Run::Score); }
    int Attempts() const override { return Read(&Run::Attempts); }
    int LevelProgress() const override { return Read(&Run::LevelProgress); }
    int PointsForCurrentAttempt() const override { return pointsForCurrentAttempt_; }
    int PointsForNextAttempt() const override { return pointsForNextAttempt_; }
    bool HasUnsubmittedScore() const override { return Read(&Run::HasUnsubmittedScore); }
    LevelDifficulty DifficultyForCurrentLevel() const override { return difficulty_; }

    void LevelCompleted(LevelDifficulty levelDifficulty) override;
    void LevelAttempted() override;
    void LevelStarted() override { visualData_.AttemptsForLastLevel = Attempts(); }
    bool IsAtLowestAttemptLevel() const override;
    void UpdateCurrentLevelValues() override;
    void ProgressionWasSubmitted() override;
    int GetPointsForAttempts(LevelDifficulty levelDifficulty, int attempts) const override;
    void ResetAttempts() override;
    PointsTable GetPointsForAttemptsAscending() const override;
    PointsTable GetPointsForAttemptsDescending() const override;

protected:
    using Run = EndOfContentTournamentInstanceCustomData;
    AttemptsTournamentActivation& activation;

private:
    template <class T> T Read(T Run::* value) const {
        const AttemptsTournamentRun run = activation.GetInstanceCustomData();
        return run ? run.get()->*value : T();
    }

    const IConfigGetter<AttemptsTournamentConfig>& config_;
    const IAttemptsTournamentLevelProvider& levelProvider_;
    IVisualReminders& visualReminders_;
    AttemptsTournamentDeferredVisualData visualData_;
    int pointsForCurrentAttempt_ = 0, pointsForNextAttempt_ = 0;
    LevelDifficulty difficulty_{};
};

// For games in which closing the game during a level counts as a lost try. In this one, it doesn't.
class AttemptsTournamentLevelAttemptsObserver {
public:
    AttemptsTournamentLevelAttemptsObserver(const AttemptsTournamentActivation& activation,
                                            IAttemptsTournamentProgression& progression)
        : activation_(activation), progression_(progression) {}
    void HandleUncompletedLevelAttempt(const UncompletedLevelAttempt&) {
        if (activation_.HasActiveFeature()) progression_.LevelAttempted();
    }

private:
    const AttemptsTournamentActivation& activation_;
    IAttemptsTournamentProgression& progression_;
};
}  // namespace tournaments
