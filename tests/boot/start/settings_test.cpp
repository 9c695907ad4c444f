#include "boot/di/DIContainer.h"
#include "boot/start/Modules.h"
#include "persistence/settings/UserSettingsDataValidation.h"
#include "persistence/settings/UserSettingsSystem.h"
#include "persistence/store/opened_store.h"

#include <gtest/gtest.h>

// Creating the settings also fails if sections wait for each other, or two have the same key.
TEST(GameModules, KeepSettingsWhoseKeysFitIntoPaths) {
    const OpenedStore store;
    DIContainer container;
    RegisterRooms(container);
    for (const std::string_view name : buildingOrder)
        EXPECT_TRUE(container.Find(name)) << name << " is in the order, but isn't registered";
    const UserSettingsSystem system({});
    const SettingsTables tables = system.userSettings.UserSettingsToHashTable();
    const DevelopmentUserSettingsValidation validation;
    EXPECT_NO_THROW(validation.Validate(tables.privateSettings));
    EXPECT_NO_THROW(validation.Validate(tables.publicSettings));
}
