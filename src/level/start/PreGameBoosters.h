// The boosters that can be picked before a level, in the order of their buttons. Those that boards
// can't place are left out, with a warning in the log.
#pragma once
#include "IBoosterModel.h"

std::vector<IBoosterDefinition*> PreGameBoosters(const IBoosterModel& boosters);
// Also for boosters that are used during a level.
bool IsLockedAt(const IBoosterDefinition& booster, int levelNumber);
