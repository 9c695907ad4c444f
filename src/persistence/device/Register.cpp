#include "DeviceCommands.h"
#include "SystemInfoHelper.h"
#include "boot/di/Container.h"

void RegisterDevice(Container& c) {
    c.AddClass<SystemInfo>("SystemInfoHelperSystemBuilder").As<ISystemInfo>();
    c.AddClass<DeviceCommands, Commands, ISystemInfo>("DeviceCommands");
}
