#include "AttemptsTournamentProgression.h"

#include "board/level/LevelBasicData.h"
#include "boot/configuration/IConfigGetter.h"
#include "foundation/values/counting.h"
#include "level/end/LevelCompletedRewardReminder.h"
#include "level/next/ILevelInfo.h"
#include "liveops/entrypoints/IVisualReminders.h"

#include <algorithm>

namespace tournaments {
AttemptsTournamentProgression::AttemptsTournamentProgression(
    AttemptsTournamentActivation& activationOfIt,
    const IConfigGetter<AttemptsTournamentConfig>& config,
    const IAttemptsTournamentLevelProvider& levelProvider, IVisualReminders& visualReminders)
    : activation(activationOfIt),
      config_(config),
      levelProvider_(levelProvider),
      visualReminders_(visualReminders) {
    AttemptsTournamentProgression::LevelStarted();
}

// ---------------------------------------------------------------- points for a win
PointsTable AttemptsTournamentProgression::GetPointsForAttemptsAscending() const {
    PointsTable table = config_.Get()->PointsForAttempts;
    std::ranges::stable_sort(table, {}, &PointsForAttempt::Attempts);
    return table;
}

PointsTable AttemptsTournamentProgression::GetPointsForAttemptsDescending() const {
    PointsTable table = config_.Get()->PointsForAttempts;
    std::ranges::stable_sort(table, std::greater(), &PointsForAttempt::Attempts);
    return table;
}

int AttemptsTournamentProgression::GetPointsForAttempts(LevelDifficulty levelDifficulty,
                                                        int attempts) const {
    const int factor = levelDifficulty == LevelDifficulty::VeryHard ? 3
                       : levelDifficulty == LevelDifficulty::Hard   ? 2
                                                                    : 1;
    for (const PointsForAttempt& row : GetPointsForAttemptsDescending())
        if (row.Attempts <= attempts) return row.Points * factor;
    return 0;
}

bool AttemptsTournamentProgression::IsAtLowestAttemptLevel() const {
    const PointsTable table = GetPointsForAttemptsDescending();
    return table.empty() || Attempts() >= table[0].Attempts;
}

void AttemptsTournamentProgression::UpdateCurrentLevelValues() {
    const auto level = levelProvider_.GetLevel();
    difficulty_ = level ? level->Difficulty() : LevelDifficulty::Normal;
    pointsForCurrentAttempt_ = level ? GetPointsForAttempts(difficulty_, Attempts()) : 0;
    pointsForNextAttempt_ = level ? GetPointsForAttempts(difficulty_, Attempts() + 1) : 0;
}

// ---------------------------------------------------------------- levels
void AttemptsTournamentProgression::LevelCompleted(LevelDifficulty levelDifficulty) {
    const AttemptsTournamentRun run = activation.GetInstanceCustomData();
    if (!run) return;
    const int added = GetPointsForAttempts(levelDifficulty, run->Attempts);
    visualData_ = {added, !activation.TournamentShouldEnd(), 0};
    // Points that come after the end don't count, and aren't shown.
    if (visualData_.ShouldPointsBeAssigned && added > 0) {
        visualReminders_.AddReminder(std::make_shared<LevelCompletedRewardReminder>(
            AttemptTournamentPointId::Id, run->Score, added));
        run->Score += added;
    }
    run->HasUnsubmittedScore = true;
    run->LevelProgress = IncrementClamped(run->LevelProgress);
    run->Attempts = 0;
    activation.Save();
    Progressed.Raise(levelDifficulty == LevelDifficulty::Hard);
}

void AttemptsTournamentProgression::LevelAttempted() {
    const AttemptsTournamentRun run = activation.GetInstanceCustomData();
    if (!run) return;
    visualData_.AttemptsForLastLevel = run->Attempts = IncrementClamped(run->Attempts);
    activation.Save();
}

void AttemptsTournamentProgression::ResetAttempts() {
    if (const AttemptsTournamentRun run = activation.GetInstanceCustomData()) run->Attempts = 0;
}

void AttemptsTournamentProgression::ProgressionWasSubmitted() {
    if (const AttemptsTournamentRun run = activation.GetInstanceCustomData())
        run->HasUnsubmittedScore = false;
}
}  // namespace tournaments
