// The places in this game that offer videos. A new one also needs an entry in "AdConfig", and
// usually one in "RewardedAds" that says what it pays.
#pragma once
#include "foundation/types/constants.h"

TEXT_CONSTANTS(ClientAdContextStrings, LEVEL_START = "LevelStart", OUT_OF_MOVES = "OutOfMoves",
               OUT_OF_LIVES = "OutOfLives", AFTERMATH = "Aftermath", REWARD_FLOW = "RewardFlow")
