// For programs whose requests can't wait until the synchronisation has registered the device. This
// game doesn't need it.
#pragma once
#include "foundation/fibers/routine.h"

struct IClientDeviceRegistrator {
    virtual ~IClientDeviceRegistrator() = default;
    virtual Routine Register() = 0;
};

struct IDeviceRegistratorPropertyInjector {
    virtual ~IDeviceRegistratorPropertyInjector() = default;
    // From now on, the registrator runs before every other request, until there is an install id.
    virtual void SetDeviceRegistrator(IClientDeviceRegistrator& registrator) = 0;
};
