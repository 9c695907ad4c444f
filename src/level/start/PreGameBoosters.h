// The boosters that can be picked before a level, in the order of their buttons. Those that boards
// can't place are left out, with a warning in the log.
#pragma once
#include "IBoosterModel.h"

std::vector<IBoosterDefinition*> PreGameBoosters(const IBoosterModel& boosters);
bool IsLockedAt(const IBoosterDefinition& booster, int levelNumber);  // for all boosters
