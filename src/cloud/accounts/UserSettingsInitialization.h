// What new players begin with, and how documents of older versions are brought into today's form.
#pragma once
#include "persistence/settings/UserSettingsInitializationData.h"

struct LivesConfig;
template <class T> struct IConfigGetter;

struct UserSettingsInitializationSystem {
    explicit UserSettingsInitializationSystem(IConfigGetter<LivesConfig>& lives);
    UserSettingsInitializationData userSettingsInitializationData;
};

// It keeps no record of having run: once is as good as many times.
void PatchUpUserSettings(Json& privateSettings);
