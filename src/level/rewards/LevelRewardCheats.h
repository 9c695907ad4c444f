// Console commands for the counters that decide which levels bring a present.
#pragma once
#include "LevelRewards.h"

class Commands;

class LevelRewardCheats {
public:
    LevelRewardCheats(Commands& commands, ILevelRewardsModel& levelRewardsModel,
                      IConfigGetter<LevelRewardsConfig>& configGetter);
};
