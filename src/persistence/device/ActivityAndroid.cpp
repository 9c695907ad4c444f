#include "ActivityAndroid.h"

namespace {
struct NoActivityPlugin : IActivityPlugin {
    std::string GetManufacturer() const override { return {}; }
    std::string GetModel() const override { return {}; }
    std::string GetDevice() const override { return {}; }
    std::string GetTypeAllocationCode() const override { return {}; }
    std::string GetPackageName() const override { return {}; }
    int GetPackageVersionCode() const override { return -1; }
    std::string GetPackageVersionName() const override { return {}; }
    std::string UniqueGlobalDeviceIdentifier() const override { return {}; }
    bool IsPackageInstalled(const std::string&) const override { return false; }
    void LaunchOtherApp(const std::string&, const std::string&) override {}
    bool GetIsAdvertisingInfoAvailable() const override { return true; }
    std::string GetAdvertisingId() const override { return {}; }
    std::string GetAdvertisingIdType() const override { return {}; }
    std::string GetAppSetId() const override { return {}; }
    std::string GetAndroidId() const override { return {}; }
    bool GetIsAdTrackingEnabled() const override { return true; }
    void RequestPermissions(const std::vector<std::string>&, int) override {}
    bool CheckSelfPermission(const std::string&) const override { return false; }
    bool ShouldShowRequestPermissionRationale(const std::string&) const override { return false; }
    std::string GetLocaleCountryCode() const override { return {}; }
    std::string GetCurrentLocale() const override { return {}; }
    Storage InternalStorage() const override { return {}; }
    Storage ExternalStorage() const override { return {}; }
};

INotificationsPlugin* Notifications() {
    auto* const plugin = AndroidPluginManager::GetPlugin<INotificationsPlugin>();
    if (plugin) plugin->CreateNotificationChannel();  // does nothing if the channel exists
    return plugin;
}
}  // namespace

IActivityPlugin& ActivityAndroid::Plugin() {
    static NoActivityPlugin none;
    auto* const plugin = AndroidPluginManager::GetPlugin<IActivityPlugin>();
    return plugin ? *plugin : none;
}

int AndroidNotifications::ScheduleNotification(std::int64_t secondsFromNow,
                                               const std::string& subtitle,
                                               const std::string& tickerText) {
    auto* const plugin = Notifications();
    return plugin ? plugin->ScheduleNotification(secondsFromNow, subtitle, tickerText) : -1;
}

void AndroidNotifications::CancelNotification(int id) {
    if (auto* const plugin = Notifications()) plugin->CancelNotification(id);
}

void AndroidNotifications::UpdateNotification(int id, std::int64_t secondsFromNow,
                                              const std::string& subtitle,
                                              const std::string& tickerText) {
    if (auto* const plugin = Notifications())
        plugin->UpdateNotification(id, secondsFromNow, subtitle, tickerText);
}
