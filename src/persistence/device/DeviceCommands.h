// Commands that print facts about the device, and act as its native code.
#pragma once

class Commands;
struct IInternetConnectionStatus;
struct ISystemInfo;

struct DeviceCommands {
    DeviceCommands(Commands& commands, ISystemInfo& systemInfo,
                   IInternetConnectionStatus& internet);
};
