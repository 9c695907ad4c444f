// One line of what a won level paid.
#pragma once
#include <string>

struct LevelCompletedRewardData {
    std::string item;
    int addedAmount = 0;  // with everything that multiplies it
    int multiplier = 0;   // below 1 there is none
    int startAmount = 0;  // before the multiplier, if there is one

    int AmountPreMultiplier() const { return multiplier < 1 ? addedAmount : startAmount; }
};
