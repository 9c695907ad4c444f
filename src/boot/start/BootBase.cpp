#include "BootBase.h"

#include "engine/host/host.h"
#include "foundation/fibers/fiber_ctrl.h"

void BootBaseBasic::Start() {
    InitializeCrashReporter();
    SetApplicationProperties();
    FiberCtrl::Pool().Run(InternalBoot());
}

void BootBaseBasic::SetApplicationProperties() { host_.targetFrameRate = 60; }

Routine BootBaseBasic::InternalBoot() {
    co_yield Boot();
    BootCompleted();
}
