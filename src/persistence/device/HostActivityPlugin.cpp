#include "HostActivityPlugin.h"

#include "ActivityManager.h"
#include "engine/files/roots.h"
#include "engine/host/facts.h"
#include "engine/host/host.h"

#include <filesystem>

std::string HostActivityPlugin::GetManufacturer() const { return hostFacts.manufacturer; }
std::string HostActivityPlugin::GetModel() const { return hostFacts.model; }
int HostActivityPlugin::GetPackageVersionCode() const { return hostFacts.versionNumber; }
std::string HostActivityPlugin::GetPackageVersionName() const { return hostFacts.version; }
std::string HostActivityPlugin::UniqueGlobalDeviceIdentifier() const { return hostFacts.deviceId; }
std::string HostActivityPlugin::GetLocaleCountryCode() const { return hostFacts.country; }
std::string HostActivityPlugin::GetCurrentLocale() const {
    return hostFacts.language + "_" + hostFacts.country;
}

void HostActivityPlugin::LaunchOtherApp(const std::string&, const std::string& url) {
    if (!url.empty()) Host::Current().OpenOwnAddress(url);
}

void HostActivityPlugin::RequestPermissions(const std::vector<std::string>&, int) {
    ActivityManager::Message("onRequestPermissionsResult", "True");
}

IActivityPlugin::Storage HostActivityPlugin::InternalStorage() const {
    std::error_code error;
    const auto space = std::filesystem::space(fileRoots.data, error);
    return error ? Storage{} : Storage{std::int64_t(space.available), std::int64_t(space.capacity)};
}
