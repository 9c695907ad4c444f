// For a program whose requests mustn't wait for the synchronisation to register the device.
#pragma once
#include "foundation/fibers/routine.h"

struct IClientDeviceRegistrator {
    virtual ~IClientDeviceRegistrator() = default;
    virtual Routine Register() = 0;
};

struct IDeviceRegistratorPropertyInjector {
    virtual ~IDeviceRegistratorPropertyInjector() = default;
    // From now on it runs before each other request, as long as there is no install id.
    virtual void SetDeviceRegistrator(IClientDeviceRegistrator& registrator) = 0;
};
