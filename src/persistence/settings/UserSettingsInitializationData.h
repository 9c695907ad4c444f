// What the game does with the player's document when it's loaded.
#pragma once
#include "foundation/fwd.h"

#include <functional>

struct IUserSettings;

struct UserSettingsInitializationData {
    // Called for a player without any stored settings.
    std::function<void(IUserSettings& userSettings)> defaultSettingsHandler = [](auto&) {};
    // Converts settings that older versions have stored. A missing table is null. Called at every
    // start, and for every backup and copy from the cloud, so it mustn't change what is already
    // converted.
    std::function<void(Json& privateSettings, Json& publicSettings)> versionConverter =
        [](auto&, auto&) {};
};
