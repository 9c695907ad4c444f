#include "DeviceCommands.h"
#include "InternetConnectionStatus.h"
#include "SystemInfoHelper.h"
#include "boot/di/Container.h"

void RegisterDevice(Container& c) {
    c.AddClass<SystemInfo>("SystemInfoHelperSystemBuilder").As<ISystemInfo>();
    c.AddClass<InternetConnectionStatus>("InternetConnectionStatus")
        .As<IInternetConnectionStatus>();
    c.AddClass<DeviceCommands, Commands, ISystemInfo, IInternetConnectionStatus>("DeviceCommands");
}
