// One row in the list of rewards for winning a level.
#pragma once
#include <string>

struct LevelCompletedRewardData {
    std::string item;
    int addedAmount = 0;  // after the multiplier
    int multiplier = 0;   // below 1: none
    int startAmount = 0;  // before the multiplier, if there is one

    int AmountPreMultiplier() const { return multiplier < 1 ? addedAmount : startAmount; }
};
