#include "SeasonPassStages.h"

#include "SeasonPassState.h"

#include <algorithm>

// ---------------------------------------------------------------- points
void SeasonPassPointsStorage::AddPoints(int points) {
    const auto state = season_.GetActiveSeasonPassInstanceCustomData();
    if (!state) return;
    using Limits = std::numeric_limits<int>;
    state->AccumulatedPoints =
        int(std::clamp(std::int64_t(state->AccumulatedPoints) + points, std::int64_t(Limits::min()),
                       std::int64_t(Limits::max())));
    season_.Save();
    PointsAdded.Raise();
}

int SeasonPassPointsStorage::GetPoints() const {
    const auto state = season_.GetActiveSeasonPassInstanceCustomData();
    return state ? state->AccumulatedPoints : 0;
}

// ---------------------------------------------------------------- stages
int SeasonPassStageResolver::GetPointsNeededToUnlockStage(int stageNumber) const {
    const auto stage = GetStageSetup(stageNumber);
    if (!stage) return 0;
    const std::int64_t missing = std::int64_t(stage->RequiredPoints) - points_.GetPoints();
    return int(std::clamp<std::int64_t>(missing, 0, std::numeric_limits<int>::max()));
}

std::optional<SeasonPassStageSetup> SeasonPassStageResolver::GetCurrentStageSetup() const {
    const int points = points_.GetPoints();
    std::optional<SeasonPassStageSetup> current;
    for (SeasonPassStageSetup& stage : setups_.GetStageSetups())
        if (stage.RequiredPoints <= points) current = std::move(stage);
    return current;
}

std::optional<SeasonPassStageSetup> SeasonPassStageResolver::GetStageSetup(int stageNumber) const {
    for (SeasonPassStageSetup& stage : setups_.GetStageSetups())
        if (stage.StageNumber == stageNumber) return std::move(stage);
    return {};
}

int SeasonPassStageResolver::GetCurrentStageNumber() const {
    const auto current = GetCurrentStageSetup();
    return current ? current->StageNumber : -1;
}

void SeasonPassStageEvents::Initialize() {
    currentStageNumber_ = stages_.GetCurrentStageNumber();
    pointsAdded_ = points_.PointsAdded.Connect([this] { RaiseNewStage(); });
}

void SeasonPassStageEvents::RaiseNewStage() {
    const int reached = stages_.GetCurrentStageNumber();
    if (reached <= currentStageNumber_) return;
    StageUnlocked.Raise();
    currentStageNumber_ = reached;
}
