#include "BootBase.h"

#include "engine/host/frame_rate.h"
#include "foundation/fibers/fiber_ctrl.h"

void BootBaseBasic::Start() {
    InitializeCrashReporter();
    SetApplicationProperties();
    FiberCtrl::Pool().Run(InternalBoot());
}

void BootBaseBasic::SetApplicationProperties() { frameRate.target = 60; }

Routine BootBaseBasic::InternalBoot() {
    co_yield Boot();
    BootCompleted();
}
