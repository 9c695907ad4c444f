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

// Safe to call repeatedly: it only changes what is still outdated.
void PatchUpUserSettings(Json& privateSettings);
