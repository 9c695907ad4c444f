// The places of this game that offer videos. A new one also stands in "AdConfig", and in
// "RewardedAds" with what it pays.
#pragma once
#include "foundation/types/constants.h"

TEXT_CONSTANTS(ClientAdContextStrings, LEVEL_START = "LevelStart", OUT_OF_MOVES = "OutOfMoves",
               OUT_OF_LIVES = "OutOfLives", AFTERMATH = "Aftermath", REWARD_FLOW = "RewardFlow")
