// The places in this game that offer videos. A new one also needs an entry in "AdConfig", and
// usually one in "RewardedAds" that says what it pays. In "MedvaneConfig", its androidAdUnitID must
// be the same name, or the command Service.Ads can't set the ads for this place.
#pragma once
#include "foundation/types/constants.h"

TEXT_CONSTANTS(ClientAdContextStrings, LEVEL_START = "LevelStart", OUT_OF_MOVES = "OutOfMoves",
               OUT_OF_LIVES = "OutOfLives", AFTERMATH = "Aftermath", REWARD_FLOW = "RewardFlow")
