// Decides what new players begin with, and converts documents of older versions to the current
// format.
#pragma once
#include "persistence/settings/UserSettingsInitializationData.h"

struct LivesConfig;
template <class T> struct IConfigGetter;

struct UserSettingsInitializationSystem {
    explicit UserSettingsInitializationSystem(IConfigGetter<LivesConfig>& lives);
    UserSettingsInitializationData userSettingsInitializationData;
};

// Safe to call repeatedly: it only changes what is still outdated. If you give the sections "in" or
// "userProgression" a new format, also change the paths in service/OlderSaves.cpp. Otherwise,
// customer support no longer finds lost coins, stars and levels.
void PatchUpUserSettings(Json& privateSettings);
