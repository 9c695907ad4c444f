// The facts of ISystemInfo, for code without access to services. The first five values are read
// only once, unless they are empty.
#pragma once
#include "ISystemInfo.h"

struct IConstantsProvider;

struct SystemInfoHelper {
    static const std::string& DeviceID();
    static const std::string& Manufacturer();
    static const std::string& BundleIdentifier();
    static const std::string& BundleVersion();
    static const std::string& BundleShortVersion();

    static bool AdTrackingEnabled();
    static std::string AdvertisingId();

    static int ParseMajorVersion(std::string_view version);
    static int ParseMinorVersion(std::string_view version);
    static int ParsePatchVersion(std::string_view version);
    static std::string ParseMajorAndMinorVersion(std::string_view version);  // such as "10.4"
    // Compares with the program's own version.
    static bool IsMajorVersionMatch(std::string_view version);
    static bool IsMinorVersionMatch(std::string_view version);
    static bool IsPatchVersionMatch(std::string_view version);
    static bool IsMajorAndMinorVersionMatch(std::string_view version);
    static std::string GetOverrideVersionName(
        const IConstantsProvider& constants);  // empty if the build has none

    static bool IsTablet();
    static bool IsHuawei();
    static bool IsKindleFire();
    static std::string DeviceType();
    static OperatingSystemVersionNumber ParseOperatingSystemVersion(std::string_view description);

    static void ClearCache();  // for another program in this process, as in tests
};

struct SystemInfo : ISystemInfo {
    SystemInfo() { SystemInfoHelper::ClearCache(); }
    std::string GetDeviceId() const override { return SystemInfoHelper::DeviceID(); }
    std::string GetVersionCode() const override { return SystemInfoHelper::BundleVersion(); }
    std::string GetVersionName() const override { return SystemInfoHelper::BundleShortVersion(); }
    std::string GetDevice() const override;
    std::string GetModel() const override;
    std::string GetManufacturer() const override { return SystemInfoHelper::Manufacturer(); }
    std::string GetAdvertisingId() const override { return SystemInfoHelper::AdvertisingId(); }
    std::string GetAdvertisingIdType() const override;
    std::string GetAppSetId() const override;
    std::string GetAndroidId() const override;
    std::string GetPackageName() const override { return SystemInfoHelper::BundleIdentifier(); }
    std::string GetDeviceType() const override { return SystemInfoHelper::DeviceType(); }
    int GetMajorVersion() const override {
        return SystemInfoHelper::ParseMajorVersion(GetVersionName());
    }
    int GetMinorVersion() const override {
        return SystemInfoHelper::ParseMinorVersion(GetVersionName());
    }
    int GetPatchVersion() const override {
        return SystemInfoHelper::ParsePatchVersion(GetVersionName());
    }
    bool GetAdTrackingEnabled() const override { return SystemInfoHelper::AdTrackingEnabled(); }
    std::string GetTypeAllocationCode() const override;
    bool IsKindleFire() const override { return SystemInfoHelper::IsKindleFire(); }
    bool IsHuawei() const override { return SystemInfoHelper::IsHuawei(); }
    bool IsTablet() const override { return SystemInfoHelper::IsTablet(); }
    std::string GetCurrentLocale() const override;
    std::string GetLocaleCountryCode() const override;
    OperatingSystemVersionNumber GetOperatingSystemVersion() const override;
};
