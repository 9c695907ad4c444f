#include "MessageMetaData.h"

#include "cloud/accounts/DeviceState.h"
#include "cloud/accounts/IAccount.h"
#include "engine/host/facts.h"
#include "engine/host/system_language.h"
#include "foundation/records/json_serializer.h"
#include "foundation/records/type_name.h"
#include "persistence/device/ISystemInfo.h"
#include "persistence/store/IInstallId.h"

namespace support {
void MessageMetaData::AddDevice(Json& data) const {
    data.Set("Version", systemInfo_.GetVersionName() + "-" + systemInfo_.GetVersionCode());
    data.Set("DeviceID", systemInfo_.GetDeviceId());
    data.Set("DeviceType", systemInfo_.GetDeviceType());
    data.Set("DeviceModel", hostFacts.model);
    data.Set("DeviceManufacturer", systemInfo_.GetManufacturer());
    data.Set("DeviceOperatingSystem", hostFacts.operatingSystem);
    data.Set("DeviceLanguage",
             NameOfChoice(SystemLanguageOf(hostFacts.language, hostFacts.country)));
    if (installId_.IsSet()) data.Set("InstallID", *installId_.Get());
}

// Leaves out the access token, because anybody who has it could sign in as the player.
void MessageMetaData::AddAccount(Json& data) const {
    if (const auto user = account_.GetExternalUser(); user && account_.IsUserLoggedIn()) {
        data.Set("DisplayName", user->DisplayName);
        data.Set("ExternalAccountID", user->Id);
        data.Set("ExternalAccountAccessToken", "");
        data.Set("AccountType", user->AccountType);
        if (!user->Email.empty()) data.Set("Email", user->Email);
    }
    if (const CloudDevice* const device = account_.GetCloudDevice())
        data.Set("KorvaneDeviceID", device->CloudId);
    if (const CloudUser* const user = account_.GetCloudUser())
        data.Set("KorvaneUserID", user->CloudId);
}

Json MessageMetaData::CreateMetaData() const {
    Json data = Json::Table({});
    AddDevice(data);
    data.Set("UserIsPaying", client_.UserIsPaying() ? "True" : "False");
    AddAccount(data);
    Json privateSettings, publicSettings, customData;
    client_.AddUserSettings(privateSettings, publicSettings);
    client_.AddCustomData(customData);
    // The service's automatic answers (service/Letters.cpp) compare this with the player's older
    // saves. Without it, they offer saves that have no more progress.
    data.Set("userSettings",
             JsonSerializer::Encode(Json::Table({{"privateSettings", std::move(privateSettings)},
                                                 {"publicSettings", std::move(publicSettings)}})));
    data.Set("customData", JsonSerializer::Encode(customData));
    return data;
}
}  // namespace support
