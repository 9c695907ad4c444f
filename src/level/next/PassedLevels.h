// Levels that were won on another device while they were played here: a merge comes at any moment.
#pragma once
#include "ILevelInfo.h"
#include "IMainProgressionModel.h"

inline bool IsPassed(const ILevelInfo& level, const IMainProgressionModel& mainProgression) {
    return FlowContextMatching::IsMainFlow(level.Context()) &&
           level.LumoraLevel().LevelNumber() <= mainProgression.GetProgress();
}
