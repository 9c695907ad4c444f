// The keys of what the player can own.
#pragma once

namespace InventoryItem {
inline constexpr const char *Coin = "Coin", *Life = "Life", *StoryCurrency = "star",
                            *UnlimitedLives = "UnlimitedLives", *Moves = "Moves",
                            *BoosterRocket = "BoosterRocket",
                            *BoosterRocket_Unlimited = "BoosterRocket_Unlimited",
                            *BoosterBomb = "BoosterBomb",
                            *BoosterBomb_Unlimited = "BoosterBomb_Unlimited",
                            *BoosterMagic = "BoosterMagic",
                            *BoosterMagic_Unlimited = "BoosterMagic_Unlimited",
                            *BoosterCross = "BoosterCross",
                            *BoosterCross_Unlimited = "BoosterCross_Unlimited",
                            *BoosterHelperMissile = "BoosterMissile",
                            *BoosterHelperMissile_Unlimited = "BoosterMissile_Unlimited",
                            *BoosterClearCross = "BoosterClearCross",
                            *BoosterClearSingle = "BoosterClearSingle",
                            *BoosterClearVertical = "BoosterClearVertical",
                            *BoosterClearHorizontal = "BoosterClearHorizontal",
                            *BoosterShuffle = "BoosterShuffle",
                            *SpecialEpisodesCurrency = "SpecialEpisodesCurrency",
                            *FindHiddenItemsObstacleRemover = "ObstacleRemover";

// In this order, for lists of suggestions.
inline constexpr const char* All[] = {Coin,
                                      Life,
                                      StoryCurrency,
                                      UnlimitedLives,
                                      Moves,
                                      BoosterRocket,
                                      BoosterRocket_Unlimited,
                                      BoosterBomb,
                                      BoosterBomb_Unlimited,
                                      BoosterMagic,
                                      BoosterMagic_Unlimited,
                                      BoosterCross,
                                      BoosterCross_Unlimited,
                                      BoosterHelperMissile,
                                      BoosterHelperMissile_Unlimited,
                                      BoosterClearCross,
                                      BoosterClearSingle,
                                      BoosterClearVertical,
                                      BoosterClearHorizontal,
                                      BoosterShuffle,
                                      SpecialEpisodesCurrency,
                                      FindHiddenItemsObstacleRemover};
}  // namespace InventoryItem
