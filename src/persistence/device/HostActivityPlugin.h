// The activity plug-in for desktops: answers from the host's facts.
#pragma once
#include "NativePlugins.h"

class HostActivityPlugin : public IActivityPlugin {
public:
    std::string GetManufacturer() const override;
    std::string GetModel() const override;
    std::string GetDevice() const override { return GetModel(); }
    std::string GetTypeAllocationCode() const override { return {}; }
    std::string GetPackageName() const override { return "harbour-tailor"; }
    int GetPackageVersionCode() const override;
    std::string GetPackageVersionName() const override;
    std::string UniqueGlobalDeviceIdentifier() const override;

    bool IsPackageInstalled(const std::string&) const override { return false; }
    void LaunchOtherApp(const std::string& packageName, const std::string& url) override;

    // Available but empty, because desktop players aren't tracked.
    bool GetIsAdvertisingInfoAvailable() const override { return true; }
    std::string GetAdvertisingId() const override { return {}; }
    std::string GetAdvertisingIdType() const override { return {}; }
    std::string GetAppSetId() const override { return {}; }
    std::string GetAndroidId() const override { return {}; }
    bool GetIsAdTrackingEnabled() const override { return false; }

    // A desktop program has all the permissions it needs.
    void RequestPermissions(const std::vector<std::string>& permissions, int requestCode) override;
    bool CheckSelfPermission(const std::string&) const override { return true; }
    bool ShouldShowRequestPermissionRationale(const std::string&) const override { return false; }

    std::string GetLocaleCountryCode() const override;
    std::string GetCurrentLocale() const override;
    Storage InternalStorage() const override;
    Storage ExternalStorage() const override { return {}; }

private:
    AndroidPluginManager::Registration registration_{name, *this};
};
