// Registers the device when the game stands, and after a level if that didn't work. The
// synchronizer takes over when there is one.
#pragma once
#include "DeviceSynchronization.h"
#include "cloud/content/ISystemContentLoader.h"
#include "foundation/fibers/fiber.h"
#include "level/session/ILevelSessionEvents.h"
#include "persistence/device/IInternetConnectionStatus.h"

class DeviceRegistrationTask {
public:
    DeviceRegistrationTask(IDeviceRegistrator& registrator, IInternetConnectionStatus& connection,
                           IBackgroundTaskRunner& tasks, ILevelSessionEvents& levels)
        : registrator_(registrator), connection_(connection) {
        tasks.AddTask("DeviceRegistration", Register());
        levelEnded_ = levels.SessionEnded.Connect([this](const auto&) {
            if (again_.IsTerminated()) again_.Start(Register());
        });
    }

private:
    Routine Register() {
        if (connection_.IsConnected()) co_yield registrator_.CreateOrUpdateDevice();
    }

    IDeviceRegistrator& registrator_;
    const IInternetConnectionStatus& connection_;
    Connection levelEnded_;
    Fiber again_;
};
