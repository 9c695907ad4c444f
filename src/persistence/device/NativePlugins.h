// Features of the device, as plug-ins that are found by name.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

struct INativePlugin {
    virtual ~INativePlugin() = default;
};

// Facts about the device and the installed program.
struct IActivityPlugin : INativePlugin {
    static constexpr const char* name = "ActivityPlugin";

    virtual std::string GetManufacturer() const = 0;
    virtual std::string GetModel() const = 0;
    virtual std::string GetDevice() const = 0;
    virtual std::string GetTypeAllocationCode() const = 0;
    virtual std::string GetPackageName() const = 0;
    virtual int GetPackageVersionCode() const = 0;
    virtual std::string GetPackageVersionName() const = 0;
    virtual std::string UniqueGlobalDeviceIdentifier() const = 0;

    virtual bool IsPackageInstalled(const std::string& packageName) const = 0;
    virtual void LaunchOtherApp(const std::string& packageName, const std::string& url) = 0;

    virtual bool GetIsAdvertisingInfoAvailable() const = 0;
    virtual std::string GetAdvertisingId() const = 0;
    virtual std::string GetAdvertisingIdType() const = 0;
    virtual std::string GetAppSetId() const = 0;
    virtual std::string GetAndroidId() const = 0;
    virtual bool GetIsAdTrackingEnabled() const = 0;

    virtual void RequestPermissions(const std::vector<std::string>& permissions,
                                    int requestCode) = 0;
    virtual bool CheckSelfPermission(const std::string& permission) const = 0;
    virtual bool ShouldShowRequestPermissionRationale(const std::string& permission) const = 0;

    virtual std::string GetLocaleCountryCode() const = 0;
    virtual std::string GetCurrentLocale() const = 0;

    struct Storage {
        std::int64_t available = -1, total = -1;  // bytes
    };
    virtual Storage InternalStorage() const = 0;
    virtual Storage ExternalStorage() const = 0;  // -1 if there is none
};

struct INotificationsPlugin : INativePlugin {
    static constexpr const char* name = "NotificationsPlugin";

    virtual void CreateNotificationChannel() = 0;
    virtual int ScheduleNotification(std::int64_t secondsFromNow, const std::string& subtitle,
                                     const std::string& tickerText) = 0;  // returns its id
    virtual void CancelNotification(int id) = 0;
    virtual void UpdateNotification(int id, std::int64_t secondsFromNow,
                                    const std::string& subtitle, const std::string& tickerText) = 0;
};

class AndroidPluginManager {
public:
    // Null if there is no plug-in of this name, which is logged.
    template <class Plugin> static Plugin* GetPlugin() {
        return dynamic_cast<Plugin*>(Find(Plugin::name));
    }

    // The plug-in can be found as long as its registration exists.
    class Registration {
    public:
        Registration(std::string_view name, INativePlugin& plugin);
        ~Registration();
        Registration(const Registration&) = delete;

    private:
        const INativePlugin& plugin_;
    };

private:
    static INativePlugin* Find(std::string_view name);
};
