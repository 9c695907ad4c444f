// Facts about the device and the program.
#pragma once
#include "foundation/records/members.h"

#include <string>

NAMED_ENUM(Environment, Development, Production, Unknown)
NAMED_ENUM(PackageType, Local, Inhouse, Store, Unknown)
NAMED_ENUM(TrackingAuthorizationStatus, NotSupported = -1, NotDetermined, Restricted, Denied,
           Authorized)

struct OperatingSystemVersionNumber {
    int major = 0, minor = 0, build = 1;  // 0.0.1 if it can't be read
    bool operator==(const OperatingSystemVersionNumber&) const = default;
};

// Only the first three functions must be implemented. The others have defaults for a plain device.
struct ISystemInfo {
    virtual ~ISystemInfo() = default;
    virtual std::string GetDeviceId() const = 0;
    virtual std::string GetVersionCode() const = 0;  // a whole number that grows with each release
    virtual std::string GetVersionName() const = 0;  // "1.4.2"

    virtual std::string GetDevice() const { return {}; }
    virtual std::string GetModel() const { return {}; }
    virtual std::string GetManufacturer() const { return {}; }
    virtual std::string GetAdvertisingId() const { return {}; }
    virtual std::string GetAdvertisingIdType() const { return {}; }
    virtual std::string GetAppSetId() const { return {}; }
    virtual std::string GetAndroidId() const { return {}; }
    virtual std::string GetPackageName() const { return {}; }
    virtual std::string GetDeviceType() const { return "Android"; }
    virtual int GetMajorVersion() const { return 0; }
    virtual int GetMinorVersion() const { return 0; }
    virtual int GetPatchVersion() const { return 0; }
    virtual bool GetAdTrackingEnabled() const { return true; }
    std::string GetAid() const { return GetAdvertisingId(); }
    std::string GetIfa() const { return {}; }
    std::string GetIfv() const { return {}; }
    virtual std::string GetTypeAllocationCode() const { return {}; }
    virtual bool IsKindleFire() const { return false; }
    virtual bool IsHuawei() const { return false; }
    virtual bool IsTablet() const { return false; }
    virtual std::string GetCurrentLocale() const { return {}; }
    virtual std::string GetLocaleCountryCode() const { return {}; }
    bool IsLowMemoryDevice() const { return false; }
    bool IsLowPerformanceDevice() const { return false; }
    std::string GetStore() const { return "google"; }
    Environment GetEnvironment() const { return Environment::Production; }
    PackageType GetPackageType() const { return PackageType::Store; }
    bool IsEditor() const { return false; }
    bool IsCheatMode() const { return false; }
    std::string GetDeviceOperatingSystemVersion() const { return {}; }
    virtual OperatingSystemVersionNumber GetOperatingSystemVersion() const { return {}; }
};
