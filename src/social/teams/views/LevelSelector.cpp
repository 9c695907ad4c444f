#include "LevelSelector.h"

#include "level/next/IMainProgressionModel.h"

#include <algorithm>
#include <cmath>

namespace teams {
int LevelSelector::Snap(int level) const {
    const int step = std::max(details_.RequiredLevelStepSize(), 1),
              offset = TeamDetails::RequiredLevelIncrementsOffset;
    int candidate = offset + int(std::floor(double(level - offset) / step)) * step;
    if (candidate > progression_.GetProgress()) candidate -= step;
    return std::max(candidate, details_.MinRequiredLevel());
}

int LevelSelector::GetNextStep(int currentLevel) const {
    return Snap(currentLevel + details_.RequiredLevelStepSize());
}

int LevelSelector::GetPreviousStep(int currentLevel) const {
    return Snap(currentLevel - details_.RequiredLevelStepSize());
}

int LevelSelector::GetClosestStepToUserLevel() const { return Snap(progression_.GetProgress()); }
}  // namespace teams
