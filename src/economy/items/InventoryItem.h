// Keys of the items that the inventory can hold. The key of an unlimited booster must be the
// booster's own key and "_Unlimited", because BoosterModel looks for that. Otherwise the booster
// isn't free.
#pragma once
#include "foundation/types/constants.h"

TEXT_CONSTANTS(InventoryItem, BoosterRocket = "BoosterRocket",
               BoosterRocket_Unlimited = "BoosterRocket_Unlimited", BoosterBomb = "BoosterBomb",
               BoosterBomb_Unlimited = "BoosterBomb_Unlimited", BoosterMagic = "BoosterMagic",
               BoosterMagic_Unlimited = "BoosterMagic_Unlimited", BoosterCross = "BoosterCross",
               BoosterCross_Unlimited = "BoosterCross_Unlimited",
               BoosterHelperMissile = "BoosterMissile",
               BoosterHelperMissile_Unlimited = "BoosterMissile_Unlimited",
               BoosterClearCross = "BoosterClearCross", BoosterClearSingle = "BoosterClearSingle",
               BoosterClearVertical = "BoosterClearVertical",
               BoosterClearHorizontal = "BoosterClearHorizontal", BoosterShuffle = "BoosterShuffle",
               Moves = "Moves", StoryCurrency = "star", UnlimitedLives = "UnlimitedLives",
               SpecialEpisodesCurrency = "SpecialEpisodesCurrency", SuperMagic = "SuperMagic",
               FindHiddenItemsObstacleRemover = "ObstacleRemover", Coin = "Coin", Life = "Life")
