#include "SystemInfoHelper.h"

#include "ActivityAndroid.h"
#include "DeviceUtils.h"
#include "VersionNumbers.h"
#include "boot/constants/IConstantsProvider.h"
#include "engine/host/facts.h"
#include "foundation/text/format.h"
#include "foundation/text/strings.h"

#include <strings.h>

namespace {
constexpr float maxPhoneInches = 6.5f;

struct Cache {
    std::string deviceId, manufacturer, bundleIdentifier, bundleVersion, bundleShortVersion;
} cache;

template <class Ask> const std::string& GetOrRead(std::string& value, Ask ask) {
    if (value.empty()) value = ask(ActivityAndroid::Plugin());
    return value;
}

std::string_view Before(std::string_view text, std::size_t dot) {
    return dot != text.npos && dot > 0 ? text.substr(0, dot) : text;
}
std::string_view After(std::string_view text, std::size_t dot) {
    return dot != text.npos && dot > 0 ? text.substr(dot + 1) : text;
}
}  // namespace

void SystemInfoHelper::ClearCache() { cache = {}; }

const std::string& SystemInfoHelper::DeviceID() {
    return GetOrRead(cache.deviceId,
                     [](const auto& plugin) { return plugin.UniqueGlobalDeviceIdentifier(); });
}
const std::string& SystemInfoHelper::Manufacturer() {
    return GetOrRead(cache.manufacturer,
                     [](const auto& plugin) { return plugin.GetManufacturer(); });
}
const std::string& SystemInfoHelper::BundleIdentifier() {
    return GetOrRead(cache.bundleIdentifier,
                     [](const auto& plugin) { return plugin.GetPackageName(); });
}
const std::string& SystemInfoHelper::BundleVersion() {
    return GetOrRead(cache.bundleVersion, [](const auto& plugin) {
        return std::to_string(plugin.GetPackageVersionCode());
    });
}
const std::string& SystemInfoHelper::BundleShortVersion() {
    return GetOrRead(cache.bundleShortVersion,
                     [](const auto& plugin) { return plugin.GetPackageVersionName(); });
}

bool SystemInfoHelper::AdTrackingEnabled() {
    const IActivityPlugin& plugin = ActivityAndroid::Plugin();
    return !plugin.GetIsAdvertisingInfoAvailable() || plugin.GetIsAdTrackingEnabled();
}

std::string SystemInfoHelper::AdvertisingId() {
    const IActivityPlugin& plugin = ActivityAndroid::Plugin();
    return plugin.GetIsAdvertisingInfoAvailable() ? plugin.GetAdvertisingId() : "";
}

// ---------------------------------------------------------------- versions
// Unlike VersionName, these take a single number as the major, the minor and the patch version.
int SystemInfoHelper::ParseMajorVersion(std::string_view version) {
    return VersionNumbers::Parse(Before(version, version.find('.')));
}
int SystemInfoHelper::ParseMinorVersion(std::string_view version) {
    const std::string_view rest = Before(version, version.rfind('.'));
    return VersionNumbers::Parse(After(rest, rest.rfind('.')));
}
int SystemInfoHelper::ParsePatchVersion(std::string_view version) {
    return VersionNumbers::Parse(After(version, version.rfind('.')));
}
std::string SystemInfoHelper::ParseMajorAndMinorVersion(std::string_view version) {
    return Format("{0}.{1}", ParseMajorVersion(version), ParseMinorVersion(version));
}

bool SystemInfoHelper::IsMajorVersionMatch(std::string_view version) {
    return ParseMajorVersion(version) == ParseMajorVersion(BundleShortVersion());
}
bool SystemInfoHelper::IsMinorVersionMatch(std::string_view version) {
    return ParseMinorVersion(version) == ParseMinorVersion(BundleShortVersion());
}
bool SystemInfoHelper::IsPatchVersionMatch(std::string_view version) {
    return ParsePatchVersion(version) == ParsePatchVersion(BundleShortVersion());
}
bool SystemInfoHelper::IsMajorAndMinorVersionMatch(std::string_view version) {
    return ParseMajorAndMinorVersion(version) == ParseMajorAndMinorVersion(BundleShortVersion());
}

std::string SystemInfoHelper::GetOverrideVersionName(const IConstantsProvider& constants) {
    return constants.FindConstantValue("OVERRIDE_VERSION_NAME").value_or("");
}

// ---------------------------------------------------------------- kinds of devices
bool SystemInfoHelper::IsTablet() { return DeviceUtilsAndroid::GetScreenInches() > maxPhoneInches; }
bool SystemInfoHelper::IsHuawei() { return strcasecmp(Manufacturer().c_str(), "huawei") == 0; }

bool SystemInfoHelper::IsKindleFire() {
    const std::string& model = hostFacts.model;
    return Manufacturer() == "Amazon" &&
           (model == "Amazon Kindle Fire" || model.starts_with("Amazon KF"));
}

std::string SystemInfoHelper::DeviceType() { return IsKindleFire() ? "FireOS" : "Android"; }

// Reads descriptions such as "Android OS 10 / API-29 (...)".
OperatingSystemVersionNumber SystemInfoHelper::ParseOperatingSystemVersion(
    std::string_view description) {
    constexpr std::string_view mark = "OS ", digits = "0123456789.";
    const std::size_t slash = description.rfind(" /");
    for (auto at = description.rfind(mark, slash);
         slash != description.npos && at != description.npos;
         at = at ? description.rfind(mark, at - 1) : description.npos) {
        const std::string_view rest = description.substr(at + mark.size());
        const std::string_view number = rest.substr(0, rest.find_first_not_of(digits));
        if (number.empty()) continue;
        int parts[3] = {};
        const auto pieces = Split(number, '.');
        for (std::size_t i = 0; i < std::min<std::size_t>(pieces.size(), 3); ++i) {
            if (pieces[i].empty()) return {};
            parts[i] = VersionNumbers::Parse(pieces[i]);
        }
        return {parts[0], parts[1], parts[2]};
    }
    return {};
}

// ---------------------------------------------------------------- as a service
std::string SystemInfo::GetDevice() const { return ActivityAndroid::Plugin().GetDevice(); }
std::string SystemInfo::GetModel() const { return ActivityAndroid::Plugin().GetModel(); }
std::string SystemInfo::GetAdvertisingIdType() const {
    return ActivityAndroid::Plugin().GetAdvertisingIdType();
}
std::string SystemInfo::GetAppSetId() const { return ActivityAndroid::Plugin().GetAppSetId(); }
std::string SystemInfo::GetAndroidId() const { return ActivityAndroid::Plugin().GetAndroidId(); }
std::string SystemInfo::GetTypeAllocationCode() const {
    return ActivityAndroid::Plugin().GetTypeAllocationCode();
}
std::string SystemInfo::GetCurrentLocale() const {
    return ActivityAndroid::Plugin().GetCurrentLocale();
}
std::string SystemInfo::GetLocaleCountryCode() const {
    return ActivityAndroid::Plugin().GetLocaleCountryCode();
}
OperatingSystemVersionNumber SystemInfo::GetOperatingSystemVersion() const {
    return SystemInfoHelper::ParseOperatingSystemVersion(hostFacts.operatingSystem);
}
