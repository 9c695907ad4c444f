#include "ClientMessageMetaData.h"

#include "diagnostics/tier/IDeviceTier.h"
#include "economy/purchases/IStore.h"
#include "foundation/records/type_name.h"
#include "persistence/settings/IUserSettings.h"

namespace support {
void ClientMessageMetaDataProvider::AddUserSettings(Json& privateUserSettings,
                                                    Json& publicUserSettings) const {
    SettingsTables tables = userSettings_.UserSettingsToHashTable();
    privateUserSettings = std::move(tables.privateSettings);
    publicUserSettings = std::move(tables.publicSettings);
}

void ClientMessageMetaDataProvider::AddCustomData(Json& customData) const {
    customData =
        Json::Table({{"deviceTier", std::string(NameOfChoice(deviceTier_.CurrentTier()))}});
}

bool ClientMessageMetaDataProvider::UserIsPaying() const { return player_.IsPayingUser(); }
}  // namespace support
