// True if the level has been won on another device while it was being played here. Progress can be
// merged at any time.
#pragma once
#include "ILevelInfo.h"
#include "IMainProgressionModel.h"

inline bool WasWonElsewhere(const ILevelInfo& level, const IMainProgressionModel& mainProgression) {
    return FlowContextMatching::IsMainFlow(level.Context()) &&
           level.LumoraLevel().LevelNumber() <= mainProgression.GetProgress();
}
