// Registers the device when the game stands, and after a level if that didn't work. The
// synchronizer takes over when there is one.
#pragma once
#include "DeviceSynchronization.h"
#include "cloud/content/ISystemContentLoader.h"
#include "foundation/fibers/fiber.h"
#include "level/session/ILevelSessionEvents.h"

class DeviceRegistrationTask {
public:
    DeviceRegistrationTask(IDeviceRegistrator& registrator, IBackgroundTaskRunner& tasks,
                           ILevelSessionEvents& levels) {
        tasks.AddTask("DeviceRegistration", registrator.CreateOrUpdateDevice());
        levelEnded_ = levels.SessionEnded.Connect([this, &registrator](const auto&) {
            if (again_.IsTerminated()) again_.Start(registrator.CreateOrUpdateDevice());
        });
    }

private:
    Connection levelEnded_;
    Fiber again_;
};
