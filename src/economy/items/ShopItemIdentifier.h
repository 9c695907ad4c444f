// Keys of the items that the shop sells for coins.
#pragma once
#include "foundation/types/constants.h"

TEXT_CONSTANTS(ShopItemIdentifier, BoosterRocket = "ShopItemBoosterRocket",
               BoosterBomb = "ShopItemBoosterBomb", BoosterMagic = "ShopItemBoosterMagic",
               BoosterClearVertical = "ShopItemBoosterClearVertical",
               BoosterClearHorizontal = "ShopItemBoosterClearHorizontal",
               BoosterShuffle = "ShopItemBoosterShuffle",
               BoosterClearSingle = "ShopItemBoosterClearSingle",
               BoosterClearCross = "ShopItemBoosterClearCross", BoosterSwap = "ShopItemBoosterSwap",
               Continue = "ShopItemContinue")
