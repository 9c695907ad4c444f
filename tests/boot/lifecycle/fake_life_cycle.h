// A life cycle that tests control.
#pragma once
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"

struct FakeLifeCycle : IApplicationLifeCycleEvents {
    void BootWasCompleted() override { BootCompleted.Raise(); }
    bool DidCompleteBootstrappingPreviousSession() const override { return lastRunCompletedBoot; }
    bool lastRunCompletedBoot = true;
};
