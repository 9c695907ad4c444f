// What the game adds to the player's document when it's opened.
#pragma once
#include "foundation/fwd.h"

#include <functional>

struct IUserSettings;

struct UserSettingsInitializationData {
    // For a player without any stored settings.
    std::function<void(IUserSettings& userSettings)> defaultSettingsHandler = [](auto&) {};
    // Brings what older versions have stored into the present form. A table that isn't there is
    // null.
    std::function<void(Json& privateSettings, Json& publicSettings)> versionConverter =
        [](auto&, auto&) {};
};
