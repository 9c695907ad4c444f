// Creates the player's document and everything that belongs to it.
#pragma once
#include "IUserSettingsCloudSynchronizer.h"
#include "UserSettingsManager.h"

struct UserSettingsSystem {
    explicit UserSettingsSystem(const UserSettingsInitializationData& initialization)
        : userSettings(0, userSettingsCloudSynchronizer, initialization) {}

    SynchronizerSlot userSettingsCloudSynchronizer;
    UserSettingsManager userSettings;
    UserSettingsGetterFactory userSettingsGetterFactory{userSettings};
};
