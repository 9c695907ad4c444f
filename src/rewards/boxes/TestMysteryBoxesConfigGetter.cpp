#include "TestMysteryBoxesConfigGetter.h"

std::shared_ptr<const MysteryBoxesConfig> TestMysteryBoxesConfigGetter::Get() const {
    auto config = std::make_shared<MysteryBoxesConfig>();
    config->lotteries = {
        {"Boosters",
         {{{{"Inventory", "BoosterBomb"}, 1}, 1}, {{{"Inventory", "BoosterRocket"}, 1}, 1}}},
        {"Gems", {{{{"Inventory", "Coin"}, 100}, 2}, {{{"Inventory", "Coin"}, 500}, 1}}},
        {"LevelRewards", {{{{"MysteryBox", "Boosters"}, 1}, 1}, {{{"MysteryBox", "Gems"}, 1}, 1}}},
    };
    config->mysteryBoxes = {
        {"Boosters", {}, {"Boosters"}},
        {"Gems", {}, {"Gems"}},
        {"BoostersAndGems", {}, {"Boosters", "Gems", "LevelRewards"}},
        {"LevelReward", {}, {"LevelRewards", "CharacterItem"}},
        {"Character", {}, {"HairColor", "Accessory", "Gems", "Boosters"}},
    };
    return config;
}
