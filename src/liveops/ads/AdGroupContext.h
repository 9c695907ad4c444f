// The name of a place in the game where ads can be offered. Any string is allowed; these are the
// known ones.
#pragma once
#include <string>

struct AdGroupContext {
    static constexpr auto POPUP = "Popup", MAIN_MAP_BUTTON = "MainMapButton",
                          KORVANE_HUB = "KorvaneHub", OUT_OF_LIVES = "OutOfLives",
                          SHOP_VIEW = "Shop", LEVEL_OBJECTIVE = "LevelObjective",
                          LEVEL_START = "LevelStart", IN_LEVEL = "InLevel",
                          OUT_OF_MOVES = "OutOfMoves", AFTERMATH = "Aftermath",
                          REWARD_FLOW = "RewardFlow", DEFAULT = "Default", DEBUG = "Debug";

    AdGroupContext() = default;
    AdGroupContext(std::string value) : value(std::move(value)) {}
    AdGroupContext(const char* value) : value(value) {}
    operator const std::string&() const { return value; }
    bool operator==(const AdGroupContext&) const = default;

    std::string value;
};
