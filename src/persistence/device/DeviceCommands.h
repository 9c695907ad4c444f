// Shows what the game knows of its device, and lets native code speak.
#pragma once

class Commands;
struct IInternetConnectionStatus;
struct ISystemInfo;

struct DeviceCommands {
    DeviceCommands(Commands& commands, ISystemInfo& systemInfo,
                   IInternetConnectionStatus& internet);
};
