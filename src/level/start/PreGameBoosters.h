// The boosters that are picked before a level, in the order of their buttons. Those that no board
// can place are left out, and the log says so.
#pragma once
#include "IBoosterModel.h"

std::vector<IBoosterDefinition*> PreGameBoosters(const IBoosterModel& boosters);
bool IsLockedAt(const IBoosterDefinition& booster, int levelNumber);
