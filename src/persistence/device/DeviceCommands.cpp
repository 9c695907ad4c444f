#include "DeviceCommands.h"

#include "ActivityManager.h"
#include "DeviceUtils.h"
#include "IInternetConnectionStatus.h"
#include "ISystemInfo.h"
#include "PlatformAlertView.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

namespace {
std::vector<std::string> Messages() {
    return {"onResume",
            "onOpenUrl",
            "onNewIntent",
            "onWindowFocusChanged",
            "onRequestPermissionsResult",
            "onTrimMemory"};
}

void PrintDeviceInfo(const ISystemInfo& info, const IInternetConnectionStatus& internet) {
    const auto print = [](const char* name, const auto& value) {
        PrintLine(Format("{0}: {1}", name, value));
    };
    print("Device id", info.GetDeviceId());
    print("Model", info.GetModel());
    print("Manufacturer", info.GetManufacturer());
    print("Type", info.GetDeviceType());
    print("Tablet", info.IsTablet() ? "yes" : "no");
    print("Program", info.GetPackageName());
    print("Version", Format("{0} ({1})", info.GetVersionName(), info.GetVersionCode()));
    print("Locale", info.GetCurrentLocale());
    print("Store", info.GetStore());
    print("Internet", internet.IsConnected() ? "yes" : "no");
    print("Screen",
          Format("{0} × {1} pixels, {2} inches", DeviceUtilsAndroid::GetWidthPixels(),
                 DeviceUtilsAndroid::GetHeightPixels(), DeviceUtilsAndroid::GetScreenInches()));
    const auto memory = DeviceUtilsAndroid::GetMemoryInfo();
    print("Memory", Format("{0} of {1} MB free", memory.availMem >> 20, memory.totalMem >> 20));
}
}  // namespace

DeviceCommands::DeviceCommands(Commands& commands, ISystemInfo& systemInfo,
                               IInternetConnectionStatus& internet) {
    commands.Add("Device.Print", "Prints all facts about the device and the program",
                 [&] { PrintDeviceInfo(systemInfo, internet); });
    commands.Add("Device.Message", "Sends a message as native code does",
                 {{"name", Messages}, {"text"}},
                 [&commands](std::string name, std::optional<std::string> text) {
                     if (!ActivityManager::Message(name, text.value_or("")))
                         commands.Fail("There is no message \"" + name +
                                       "\", or it needs another text; --commands lists the "
                                       "messages");
                 });
    commands.Add("Device.Alert", "Shows an alert with one or two buttons, in front of all views",
                 {{"title"}, {"message"}, {"first"}, {"second"}},
                 [](std::string title, std::string message, std::string first,
                    std::optional<std::string> second) {
                     return PlatformAlertView::Show(
                         std::move(title), std::move(message), std::move(first),
                         second.value_or(""),
                         [](int answer) { PrintLine(Format("Answer: {0}", answer)); });
                 });
}
