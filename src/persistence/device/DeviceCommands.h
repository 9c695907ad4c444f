// Commands that print facts about the device, send messages as its native code does, and show
// alerts.
#pragma once

class Commands;
struct IInternetConnectionStatus;
struct ISystemInfo;

struct DeviceCommands {
    DeviceCommands(Commands& commands, ISystemInfo& systemInfo,
                   IInternetConnectionStatus& internet);
};
