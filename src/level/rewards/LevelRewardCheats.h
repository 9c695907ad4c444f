// Developer commands for the counters that decide on presents of levels.
#pragma once
#include "LevelRewards.h"

class Commands;

class LevelRewardCheats {
public:
    LevelRewardCheats(Commands& commands, ILevelRewardsModel& levelRewardsModel,
                      IConfigGetter<LevelRewardsConfig>& configGetter);
};
